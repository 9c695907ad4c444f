// A row of slots with the same width. It always stops with one of them in the middle.
#pragma once
#include "UIListPanels.h"

class UIPickerPanel : public UIListPanel {
public:
    void Members(MemberList& m) override;
    void OnPress(bool isDown) override;

    int snapSpeed = 20;  // speed towards a slot: the remaining distance times this, per second
    float snapSize = 0;  // width of a slot; cells must be as wide, or the panel stops between two
    std::function<void(int index)> IndexChanged;

    int SnapIndex() const { return currentSnapIndex_; }
    void SetSnapIndex(int index) { currentSnapIndex_ = Clamped(index); }  // without moving
    void SetSnapIndex(int newIndex, bool animation);
    float IndexToOffset() const { return -snapSize * (float(currentSnapIndex_) + 0.5f); }

protected:
    // Lets the first and the last slot reach the middle.
    Rect GetOffsetBoundaries() const override { return {-snapSize / 2, 0, snapSize, 0}; }
    void ScrollLogic(Vector2& offset, Edge vertical, Edge horizontal) override;

private:
    int Clamped(int index) const;
    void UpdateSnapIndex();
    void Snap(Vector2& offset);

    float snapOffsetTarget_ = 0;
    int currentSnapIndex_ = 0;
};
