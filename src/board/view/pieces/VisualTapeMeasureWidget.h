// A tape measure that is pulled out of its case, with a number for each cell.
#pragma once
#include "board/blockers/RetractableBlockerState.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/node.h"
#include "engine/node/template_path.h"

// A number with one or two digits.
class NumbersSprite : public Component {
public:
    void Members(MemberList& m) override;
    void Set(int number);  // clamped to 0 to 99

private:
    Ref<Sprite> singleSprite_, doubleDigitSprite1_, doubleDigitSprite2_;
    std::vector<const Picture*> digits_;
};

class VisualTapeMeasureWidget : public Component {
public:
    void Members(MemberList& m) override;

    // Both redraw the tape if something changes.
    void SetDirection(RetractableBlockerDirection direction);  // from its tip to its case
    void SetLength(float length);                              // in cells, including the case

    RetractableBlockerDirection Direction() const { return direction_; }
    float Length() const { return length_; }

private:
    void UpdateVisuals();
    void UpdateTape(float extension);

    Ref<Node> startPivot_, endPivot_, middlePivot_, flipRotatePivot_;
    TemplatePath numbersTemplate_;
    RetractableBlockerDirection direction_ = RetractableBlockerDirection::End;
    float length_ = 0;
    Vector2 defaultMiddleSize_;
    std::vector<Ref<NumbersSprite>> numbersSprites_;  // starting at the tip; never shrinks
};
