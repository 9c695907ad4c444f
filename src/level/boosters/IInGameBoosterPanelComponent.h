// The row of boosters at the board, as seen by the code that handles their use.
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
    Event<const std::string&> BoosterButtonClicked;  // raised in any state
    std::string selectedBooster;                     // the id of the one in use, or empty

    virtual BoosterConfirmationOverlayContainer& ConfirmationOverlayContainer() = 0;
    virtual void UpdateButtons() = 0;
    // Called once. `boosterUtility` and `boosterStateInfo` must live until LeaveBoard.
    virtual void SetupBoosterButtons(std::vector<IBoosterDefinition*> boosters,
                                     IBoosterUtility& boosterUtility,
                                     IBoosterStateInfo& boosterStateInfo) = 0;
    virtual void LeaveBoard() = 0;  // the buttons keep their last state
    // True while the panel is visible and the level's outcome is still open.
    virtual bool TakesBoosters() const = 0;
};
