// Gives colours to pieces whose level leaves them open, and to new ones, so that none completes a
// formation while any colour can avoid it.
#pragma once
#include "NeighborCache.h"
#include "board/model/MatchColors.h"
#include "board/systems/ISystem.h"

struct FormationSettings;
struct IRandom;

class RandomMatchColorsAssignmentSystem final : public ISystem {
public:
    using Colours = std::vector<MatchColors>;

    explicit RandomMatchColorsAssignmentSystem(IGameBoard& gameBoard);
    ~RandomMatchColorsAssignmentSystem() override;

    void Start() override;

    // False when the piece can't be coloured, or when every colour completes a formation: it then
    // keeps the last one tried. Without a pool, the colours of the level are drawn from.
    bool AssignRandomColour(Piece& piece, const Colours* colourPool = nullptr);

    // One colour for all of them, which leaves the pool. An empty pool stays as it is, and they get
    // one of the level's colours.
    void AssignRandomColourAndRemoveFromPool(const std::vector<Piece*>& pieces,
                                             Colours& colourPool);

    MatchColors GetRandomColour();  // of those that the last assignment didn't rule out
    MatchColors GetRandomColour(const Colours& colourPool);

    const Colours& AvailableColors() const { return availableColors_; }

private:
    void ExtractAvailableColours();
    void InitStartingColours();
    bool IsPartOfFormation(Piece* piece) const;

    IGameBoard& gameBoard_;
    const FormationSettings& formationSettings_;
    NeighborCache neighborCache_;  // of closed cells too: their pieces are coloured at the start
    std::unique_ptr<IRandom> random_;
    Colours availableColors_, colourBucket_;
};
