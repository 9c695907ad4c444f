// The views of simulated ads.
#pragma once
#include "TownFilms.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

// Shows a film and the seconds that are left. The exit button is there from the start.
class EditorRewardedVideoView : public GenericView {
public:
    static constexpr auto path = "EditorRewardedVideoView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    Event<> ExitButtonClicked;
    void SetTimerInSeconds(float remainingSeconds) const;
    TownFilms& Films() const { return *films_; }

private:
    Ref<TownFilms> films_;
    Ref<Node> timerPivot_, closesEarly_, watched_;
    Ref<Text> timeLabel_;
};

class EditorInterstitialView : public GenericView {
public:
    static constexpr auto path = "EditorInterstitialView";
    void Actions(ActionList& a) override;
    Event<> ExitButtonClicked;
};
