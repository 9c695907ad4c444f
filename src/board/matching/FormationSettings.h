// The shapes in which pieces match, and what they merge into.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/model/CoordTransformation.h"

class IGameBoard;

struct MergeFormation {
    std::string description;
    std::string rewardedPieceId;  // the piece it merges into; empty: its pieces are just cleared
    std::vector<Coord> coords;    // relative to its origin, which is part of it even if not listed
    std::vector<CoordAngle> angles = {CoordAngle::Angle0, CoordAngle::Angle90, CoordAngle::Angle180,
                                      CoordAngle::Angle270};  // searched in this order
    bool canBeRemovedAsSecondaryFormation = false;            // also matches if another one has won

    std::vector<Coord> GetRotationFormation(CoordAngle rotation) const;
};

// Formations in order of priority, with all their rotations in one list for the searches.
class MergeFormations {
public:
    // One formation in one of its rotations.
    struct Shape {
        int id;  // of the formation
        std::size_t startIndex, count;
        std::size_t cells;  // including the origin
        bool canBeRemovedAsSecondaryFormation;
    };

    explicit MergeFormations(std::vector<MergeFormation> formations);

    auto begin() const { return formations_.begin(); }
    auto end() const { return formations_.end(); }
    const MergeFormation& operator[](int id) const { return formations_[std::size_t(id)]; }

    const std::vector<Shape>& Shapes() const { return shapes_; }

    std::span<const Coord> CoordsOf(const Shape& shape) const {
        return std::span(coords_).subspan(shape.startIndex, shape.count);
    }

private:
    std::vector<MergeFormation> formations_;
    std::vector<Shape> shapes_;
    std::vector<Coord> coords_;
};

struct FormationSettings final : SettingsBlock {
    float mergeDuration = 0;        // seconds until a power piece has formed
    float simpleMatchDuration = 0;  // seconds in which cleared pieces shrink
    float gravityBlockTime = 0;     // seconds for which nothing falls into their cells
    const MergeFormations formations{CreateDefaultFormations()};

    void Members(MemberList& m) override {
        m("mergeDuration", mergeDuration);
        m("simpleMatchDuration", simpleMatchDuration);
        m("gravityBlockTime", gravityBlockTime);
    }

    static std::vector<MergeFormation> CreateDefaultFormations();
    static const FormationSettings& Get(const IGameBoard& board);  // throws if it has none
};
