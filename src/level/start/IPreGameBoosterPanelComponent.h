// A row of boosters to pick before the first move, in the view of the level itself.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

class PreGameBoosterButton;
class Text;
struct IBoosterDefinition;
struct ILumoraLevel;

struct IPreGameBoosterPanelComponent {
    virtual ~IPreGameBoosterPanelComponent() = default;
    Event<const std::string&> BoosterButtonClicked;

    virtual Text& HintText() const = 0;
    virtual void Enable(bool enable) = 0;
    virtual void SetToPreActiveStateAnimation() = 0;
    virtual void SetupBoosterButtons(const std::vector<IBoosterDefinition*>& boosters) = 0;
    virtual void ResetGlow() = 0;
    // These do nothing by default. Other panels may override them.
    virtual void UpdateButton(const std::string&, const ILumoraLevel&, bool /*activate*/) {}
    virtual void SetButtonAsUnavailable(const std::string&, const ILumoraLevel&) {}
    virtual void SetAllButtonAsUnavailable(const ILumoraLevel&) {}

    virtual PreGameBoosterButton* GetButton(std::string_view boosterId) const = 0;  // or null
    virtual Routine AnimateActiveButtonsIn() = 0;
    virtual Routine HighlightPanel() = 0;
};
