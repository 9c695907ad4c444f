// A row of equally wide slots, of which one always comes to rest in the middle.
#pragma once
#include "UIListPanels.h"

class UIPickerPanel : public UIListPanel {
public:
    void Members(MemberList& m) override;
    void OnPress(bool isDown) override;

    int snapSpeed = 20;  // a second
    float snapSize = 0;  // of one slot
    std::function<void(int index)> IndexChanged;

    int SnapIndex() const { return currentSnapIndex_; }
    void SetSnapIndex(int index) { currentSnapIndex_ = Clamped(index); }  // without moving
    void SetSnapIndex(int newIndex, bool animation);
    float IndexToOffset() const { return -snapSize * (float(currentSnapIndex_) + 0.5f); }

protected:
    // The first and the last slot can stand in the middle.
    Rect GetOffsetBoundaries() const override { return {-snapSize / 2, 0, snapSize, 0}; }
    void ScrollLogic(Vector2& offset, Edge vertical, Edge horizontal) override;

private:
    int Clamped(int index) const;
    void UpdateSnapIndex();
    void Snap(Vector2& offset);

    float snapOffsetTarget_ = 0;
    int currentSnapIndex_ = 0;
};
