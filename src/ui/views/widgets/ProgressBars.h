// Bars for whole numbers: "3/4" on a bar, and a ring that fills.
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

// The full bar lies below a clip, which cuts off what isn't reached yet.
void CutOffRest(Clip& bar, float reached);

class ProgressBarWidget : public Component, public IProgressBarWidget {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;  // its size may have changed

    void SetProgress(int value, int total) override;
    Routine AnimateProgressBarValue(int fromValue, int toValue, int total) override;

private:
    static Routine Animate(Ref<ProgressBarWidget> bar, int from, int to, int total);
    void Show(float part, int value, int total);

    Ref<Clip> progressBarMask_;
    Ref<Text> progressLabel_;  // may be missing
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
