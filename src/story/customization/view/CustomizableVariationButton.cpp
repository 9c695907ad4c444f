/*
 * Raises clicks on a variation's button and switches between its icon and a substitute, depending
 * on whether the texture has loaded.
 */
#include "CustomizableVariationButton.h"

#include "CustomizationSelectionWidget.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "story/rendering/textures/TextureWidget.h"

void CustomizableVariationButton::Members(MemberList& m) {
    m("icon", icon);
    m("label", label);
    m("noIconRoot", noIconRoot);
    m("iconRoot", iconRoot);
    m("noIconNumber", noIconNumber);
    m("selection", selection);
    m("buyContent", buyContent);
    m("priceLabel", priceLabel);
}

void CustomizableVariationButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] { ButtonClicked.Raise(); });
}

void CustomizableVariationButton::OnCreated() {
    isLoadedChanged_ = icon->IsLoadedChanged.Connect(
        [this](const TextureWidget& changed) { ShowIcon(changed.IsLoaded()); });
    // The event only tells about changes, so the current state is applied once here. An icon that
    // has loaded before this point would otherwise stay hidden behind its substitute.
    ShowIcon(icon->IsLoaded());
}

void CustomizableVariationButton::ShowIcon(bool isLoaded) {
    noIconRoot->SetActive(!isLoaded);
    iconRoot->SetActive(isLoaded);
}
