// The goal panel of dreams. Besides the slots, it shows how much was collected, as a number and as
// a bar, and the moves or the time left.
#pragma once
#include "board/view/goals/VisualCollectGoalWidget.h"

class Clip;
class Image;
class LevelAttemptMovesReader;

NAMED_ENUM(BarDirection, Upwards, Rightwards)

class NightmareCollectGoalWidget final : public VisualCollectGoalWidget {
public:
    void Members(MemberList& m) override;
    void InjectLevelAttempt(ILevelAttempt& attempt) override;
    void OnEndOfFrame() override;
    void SetupGoals(const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) override;

    static std::string ClockText(float secondsLeft);  // "02:06"

private:
    void ShowMovesOrTime() const;
    void ShowCollected() const;
    void ShowTime(const LevelAttemptTimer& timer) const;
    void Hide(float share);
    Routine AnimateBar(float target);

    Ref<Text> movesLabel_, collectedText_;
    Ref<Text> toCollectText_;  // null: collectedText_ shows both numbers
    Ref<Image> filledClockTimer_;
    Ref<Clip> progressBar_;  // cuts off the part that isn't filled yet
    BarDirection direction_ = BarDirection::Upwards;
    Curve progressAnimationSpeed_;  // how many seconds a change of the bar takes

    const LevelAttemptMovesReader* movesReader_ = nullptr;
    const LevelAttemptTimer* timer_ = nullptr;
    int toCollect_ = 0, left_ = 0;  // for all goals together
    float hidden_ = 1;              // hidden fraction of the bar
    Fiber animationFiber_;
};
