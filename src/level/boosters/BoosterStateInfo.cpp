#include "BoosterStateInfo.h"

#include "BoosterPanelSimplePositionAnimation.h"
#include "board/boosters/IBoosterUtility.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "level/next/ILevelInfo.h"
#include "level/start/PreGameBoosters.h"

bool BoosterStateInfo::IsLocked(const IBoosterDefinition& booster) const {
    return IsLockedAt(booster, lumoraLevel_.LevelNumber());
}

// During a tutorial, a booster can be chosen even if the board's input is off, because the tutorial
// may be waiting for exactly that.
bool BoosterStateInfo::CanPerformAction(std::string_view boosterId) const {
    if (isBoosterFlowRunning) return false;
    if (!gameboard_.BoardInput().IsBoardInteractable() && !gameboard_.IsPlayingTutorial())
        return false;
    if (!panel_->IsVisible()) return false;
    const IBoosterDefinition* const booster = boosters_.GetBoosterDefinition(boosterId);
    return booster && !IsLocked(*booster) &&
           gameboard_.BoosterUtility()->IsBoosterAllowed(boosterId);
}

BoosterState BoosterStateInfo::Get(const IBoosterDefinition& buttonBooster,
                                   std::string_view selectedBooster) const {
    const std::string& id = buttonBooster.MetaData().id;
    if (IsLocked(buttonBooster)) return BoosterState::Locked;
    if (id == selectedBooster) return BoosterState::Selected;
    return CanPerformAction(id) ? BoosterState::Active : BoosterState::Disabled;
}
