/*
 * Sets up small widgets that don't depend on each other, and checks the keys for cheats. The
 * widgets get their nodes through Members, and Initialize then adapts these nodes to the level.
 */
#include "SmallLevelWidgets.h"

#include "CheatBehaviour.h"
#include "board/goals/ILevelAttempt.h"
#include "board/goals/LevelAttemptData.h"
#include "engine/input/input.h"
#include "engine/motion/particles.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"

void CheatBehaviour::OnUpdate() {
    // If both keys go down in the same update, only the win is raised.
    if (input[Key::A].wentDown)
        ClickedCheatComplete();
    else if (input[Key::Q].wentDown)
        ClickedCheatFail();
}

void TimerWidget::Members(MemberList& m) { m("timerObject", timerObject_); }

void TimerWidget::Initialize(const ILevelSessionData& data) {
    // Null if the attempt has no timer, and the next line then hides the clock.
    activeTimer_ = data.GetCustomData<ILevelPlayStateReader>()->Attempt().Get<LevelAttemptTimer>();
    timerObject_->SetActive(activeTimer_);
}

void CollectBoxWidget::Members(MemberList& m) {
    m("collectBox", collectBox_);
    m("collectBoxSafeArea", collectBoxSafeArea_);
    m("collectBoxContainer", collectBoxContainer_);
}

void CollectBoxWidget::Initialize(const ILevelSessionData&) {
    collectBox_->SetActive(true);
    collectBoxSafeArea_->SetActive(false);
    // The parent is changed before the position is set, because the position is relative to the
    // parent. With the box at z = -2, the container gets z = -3.
    collectBoxContainer_->SetParent(*collectBox_);
    collectBoxContainer_->position = {0, 0, collectBox_->position.z - 1};
}

void LevelCompletedAnimatedStar::Members(MemberList& m) {
    m("starPivot", starPivot_);
    m("starSprite", starSprite_);
    m("trailParticles", trailParticles_);
    m("starHitParticles", starHitParticles_);
}
