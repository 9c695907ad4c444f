/*
 * Ties each toggle button to the provider that its id names: a click writes to the provider, and
 * the provider's change event redraws the button.
 */
#include "ToggleButton.h"

#include "IToggleDataProvider.h"
#include "foundation/text/format.h"

#include <stdexcept>

void ToggleButtonHandler::InitializeComponent(ToggleButton& button) {
    IToggleDataProvider* const provider = registry_.TryGetDataProvider(button.DataProviderId());
    if (!provider)
        throw std::logic_error(Format("No toggle data provider with id {0} found in registry",
                                      button.DataProviderId()));
    const auto show = [&button, provider] { button.SetState(provider->IsActive()); };
    connections_[&button] = {
        button.Clicked.Connect([provider] { provider->SetActive(!provider->IsActive()); }),
        provider->IsActiveChanged.Connect(show)};
    // The event only reports changes, so the state at creation has to be drawn here.
    show();
}
