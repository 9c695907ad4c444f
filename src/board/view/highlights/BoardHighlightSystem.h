// Cells that stay bright while the rest of the game is dimmed: all cells while the player uses a
// booster, or those that a tutorial is about.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "board/view/surfaces/TileMesh.h"

struct IBoardHighlights {
    using ActivePoints = std::function<std::vector<Coord>()>;

    virtual ~IBoardHighlights() = default;
    virtual void Show(std::vector<Coord> points) = 0;
    virtual void Show(ActivePoints activePoints) = 0;  // updated when there are new points
    virtual void Hide() = 0;
    virtual Colour& Tint() = 0;
};

class BoardHighlightSystem : public VisualSystem, public IBoardHighlights {
public:
    void Members(MemberList& m) override { m("tileMesh", tileMesh_); }
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

    void Show(std::vector<Coord> points) override;
    void Show(ActivePoints activePoints) override;
    void Hide() override;
    Colour& Tint() override { return tileMesh_->tint; }

private:
    void SetTileMesh(std::vector<Coord> points);

    const VisualBoard* visualBoard_ = nullptr;
    Ref<TileMesh> tileMesh_;
    std::vector<Coord> currentPoints_;
    ActivePoints activePoints_;  // never reset, so it also replaces cells that are shown later
};
