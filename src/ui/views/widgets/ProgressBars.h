// Progress bars: one with a label such as "3/4", and a ring.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

class Clip;
class Image;
class Text;

struct IProgressBarWidget {
    virtual ~IProgressBarWidget() = default;
    virtual void SetProgress(int value, int total) = 0;
    virtual Routine AnimateProgressBarValue(int fromValue, int toValue, int total) = 0;
};

// Sets the margin of the clip around a full bar, so that only this fraction of the bar is visible.
void ShowPartOfBar(Clip& bar, float reached);

class ProgressBarWidget : public Component, public IProgressBarWidget {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;  // the bar's size may have changed

    void SetProgress(int value, int total) override;
    Routine AnimateProgressBarValue(int fromValue, int toValue, int total) override;

private:
    static Routine Animate(Ref<ProgressBarWidget> bar, int from, int to, int total);
    void Show(float part, int value, int total);

    Ref<Clip> progressBarMask_;
    Ref<Text> progressLabel_;  // may be null
    float duration_ = 0;
    Curve animationCurve_;
    float part_ = 0;
};

class RadialProgressBar : public Component {
public:
    void Members(MemberList& m) override;

    void SetProgress(float current, float total) { SetFill(current / total); }
    void SetFill(float range);  // from 0 to 1
    Routine AnimateProgress(float startRange, float endRange);
    float CurrentFill() const { return currentFill_; }

private:
    Ref<Image> image_;  // with fill: "circle"
    float minFillAmount_ = 0, maxFillAmount_ = 1, currentFill_ = 0;
};
