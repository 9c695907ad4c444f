/*
 * Writes the time left of the attempt it was given into a label on each update, as minutes and
 * seconds.
 */
#include "LevelTimer.h"

#include "board/goals/LevelAttemptData.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/text/format.h"

#include <algorithm>

void LevelTimer::Members(MemberList& m) { m("label", label_); }

void LevelTimer::InitializeTimerGUI(const LevelAttemptTimer& levelAttemptTimer) {
    levelAttemptTimer_ = &levelAttemptTimer;
    Owner().SetActive(true);
}

void LevelTimer::OnUpdate() {
    if (!levelAttemptTimer_) return;
    const int seconds = int(std::max(levelAttemptTimer_->TimeLeft(), 0.0f));
    // With 125.7 seconds left this shows 02:05: fractions are dropped, 125 / 60 is 2, and 5
    // remain.
    label_->Set(Format("{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60));
}
