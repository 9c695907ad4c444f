/*
 * Exposes the views' fields and exit actions by name, and passes each click on an exit button on
 * as an event for the routines that show the ads.
 */
#include "EditorAdViews.h"

#include "foundation/records/members.h"

#include <cmath>

void EditorRewardedVideoView::Members(MemberList& m) {
    m("films", films_);
    m("timerPivot", timerPivot_);
    m("timeLabel", timeLabel_);
    m("closesEarly", closesEarly_, "Shown on the exit button until the film is over");
    m("watched", watched_, "Shown on the exit button after that");
}

void EditorRewardedVideoView::Actions(ActionList& a) {
    a("OnExitButtonClicked", [this] { ExitButtonClicked.Raise(); });
}

void EditorRewardedVideoView::SetTimerInSeconds(float remainingSeconds) const {
    const bool isOver = remainingSeconds <= 0;
    timerPivot_->SetActive(!isOver);
    closesEarly_->SetActive(!isOver);
    watched_->SetActive(isOver);
    // Rounds up: 2.1 seconds show as 3, and 0.2 as 1, so the label never says 0 while the film
    // runs.
    if (!isOver) timeLabel_->Set(std::to_string(int(std::ceil(remainingSeconds))));
}

void EditorInterstitialView::Actions(ActionList& a) {
    a("OnExitButtonClicked", [this] { ExitButtonClicked.Raise(); });
}
