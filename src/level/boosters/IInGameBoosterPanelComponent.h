// The row of boosters below the board, as seen by the code that handles their use.
#pragma once
#include "foundation/events/event.h"
#include "level/session/ILevelAttemptViewController.h"

#include <string>
#include <vector>

class BoosterConfirmationOverlayContainer;
struct IBoosterDefinition;
struct IBoosterStateInfo;
struct IBoosterUtility;

struct IInGameBoosterPanelComponent : ILevelAttemptViewComponent {
    Event<const std::string&> BoosterButtonClicked;  // raised even if the booster can't be used
    std::string selectedBooster;                     // an id, or empty if none is selected

    virtual BoosterConfirmationOverlayContainer& ConfirmationOverlayContainer() = 0;
    virtual void UpdateButtons() = 0;
    // Called once. `boosterUtility` and `boosterStateInfo` must live until DetachFromBoard.
    virtual void SetupBoosterButtons(std::vector<IBoosterDefinition*> boosters,
                                     IBoosterUtility& boosterUtility,
                                     IBoosterStateInfo& boosterStateInfo) = 0;
    virtual void DetachFromBoard() = 0;  // the buttons keep their last state
    // True while the panel is visible, unless the level has been won or given up.
    virtual bool CanUseBoosters() const = 0;
};
