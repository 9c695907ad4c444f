// The row of boosters around a board, as those see it who let the player use them.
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
    Event<const std::string&> BoosterButtonClicked;  // whatever its state is
    std::string selectedBooster;                     // the one that is in use, or none

    virtual BoosterConfirmationOverlayContainer& ConfirmationOverlayContainer() = 0;
    virtual void UpdateButtons() = 0;
    // Once. Both have to live until LeaveBoard.
    virtual void SetupBoosterButtons(std::vector<IBoosterDefinition*> boosters,
                                     IBoosterUtility& boosterUtility,
                                     IBoosterStateInfo& boosterStateInfo) = 0;
    virtual void LeaveBoard() = 0;           // the buttons stay as they are
    virtual bool TakesBoosters() const = 0;  // it has slid in, and the level isn't decided
};
