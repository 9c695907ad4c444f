// Creates a VisualUnlockableArea for each locked area of a board.
#pragma once
#include "VisualUnlockableArea.h"

class VisualUnlockableAreaSystem : public VisualSystem, public IPlayingAnimation {
public:
    void Members(MemberList& m) override { m("area", areaTemplate_); }
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    bool IsPlaying() const override;

private:
    void CreateArea(UnlockableArea& area, VisualBoard& visualBoard);

    TemplatePath areaTemplate_;
    std::vector<Ref<VisualUnlockableArea>> areas_;
};
