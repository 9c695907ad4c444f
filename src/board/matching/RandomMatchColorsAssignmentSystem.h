// Gives random colours to new pieces, and to those that have none in the level. If possible, none
// of them completes a formation.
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

    // False if the piece can't have a colour, or if every colour completes a formation; it then
    // keeps the last one tried. Without a pool, uses the colours of the level.
    bool AssignRandomColour(Piece& piece, const Colours* colourPool = nullptr);

    // Gives all these pieces one colour, and removes it from the pool unless it completes a
    // formation. If the pool is empty, uses the colours of the level.
    void AssignRandomColourAndRemoveFromPool(const std::vector<Piece*>& pieces,
                                             Colours& colourPool);

    MatchColors GetRandomColour();  // if possible, one that the last assignment didn't rule out
    MatchColors GetRandomColour(const Colours& colourPool);

    const Colours& AvailableColors() const { return availableColors_; }

private:
    void ExtractAvailableColours();
    void InitStartingColours();
    bool IsPartOfFormation(Piece* piece) const;

    IGameBoard& gameBoard_;
    const FormationSettings& formationSettings_;
    NeighborCache neighborCache_;  // includes closed cells: their pieces are coloured at the start
    std::unique_ptr<IRandom> random_;
    Colours availableColors_, colourBucket_;
};
