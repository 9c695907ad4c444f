// Shows the number of moves that are left, without animations.
#pragma once
#include "IMovesWidgetComponent.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class Text;

class MovesWidget : public Component, public IMovesWidgetComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;

    Node& Pivot() override;
    // Works on the shown number, not on the level's count: 12 with a decrease of 3 shows 9. The
    // next MovesChanged replaces it with the number it reports.
    void DecreaseMoves(int decreaseBy) override { Show(currentMoves_ - decreaseBy); }
    Routine AnimateAddedMoves(int addedMoves, int movesBeforeAddition) override;

protected:
    void Show(int moves);

    Ref<Text> movesText_;

private:
    int currentMoves_ = 0;
    // Belongs to a handler that captures this widget, so it's kept as long as the widget.
    Connection movesChanged_;
};
