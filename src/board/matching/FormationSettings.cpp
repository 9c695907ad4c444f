/*
 * Defines the default formations and expands them into shapes, one for each rotation. The shapes
 * keep the order of the formations and, within one, of its angles; the searches rely on this order
 * as the priority.
 */
#include "FormationSettings.h"

#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

#include <algorithm>

std::vector<Coord> MergeFormation::GetRotationFormation(CoordAngle rotation) const {
    std::vector<Coord> turned;
    for (const Coord coord : coords)
        turned.push_back(
            CoordTransformation::Rotate(coord, CoordTransformation::GetFromAngle(rotation)));
    return turned;
}

MergeFormations::MergeFormations(std::vector<MergeFormation> formations)
    : formations_(std::move(formations)) {
    for (int id = 0; const MergeFormation& formation : formations_) {
        const std::size_t count = formation.coords.size();
        // One test will do for all angles, as turning leaves the origin where it is.
        const bool isOriginListed = Contains(formation.coords, Coord::Zero);
        for (const CoordAngle angle : formation.angles) {
            // Shapes refer to coords_ by index because the vector moves as it grows. The start is
            // taken before the coords are added: the row of five takes 0 to 3 and 4 to 7 for its
            // two angles, so the next formation starts at 8.
            shapes_.push_back({id, coords_.size(), count, count + !isOriginListed,
                               formation.canBeRemovedAsSecondaryFormation});
            std::ranges::copy(formation.GetRotationFormation(angle), std::back_inserter(coords_));
        }
        ++id;
    }
}

// The first formation that fits decides what a cluster becomes. Four pieces in a column become the
// rocket that flies along the row.
std::vector<MergeFormation> FormationSettings::CreateDefaultFormations() {
    const std::vector<CoordAngle> upright = {CoordAngle::Angle0};
    const std::vector<CoordAngle> bothWays = {CoordAngle::Angle0, CoordAngle::Angle90};
    const std::vector<CoordAngle> allWays = MergeFormation().angles;
    // Keep long rows before short ones: with the row of three first, five in a row would just be
    // cleared. Rows need two angles and the square one, as further turns cover the same cells from
    // another origin.
    return {
        {"Row Of Five", "m", {{1, 0}, {2, 0}, {3, 0}, {4, 0}}, bothWays, true},
        {"Big L", "b", {{1, 0}, {2, 0}, {0, 1}, {0, 2}}, allWays},
        {"Big T", "b", {{1, 0}, {2, 0}, {0, 1}, {0, -1}}, allWays},
        {"+", "b", {{0, 1}, {0, -1}, {-1, 0}, {1, 0}}, allWays},
        {"Vertical Of Four", "h", {{0, 1}, {0, 2}, {0, 3}}, upright, true},
        {"Horizontal Of Four", "v", {{1, 0}, {2, 0}, {3, 0}}, upright, true},
        {"Square", "s", {{1, 0}, {1, 1}, {0, 1}}, upright},
        {"Row of Three", "", {{1, 0}, {2, 0}}, bothWays, true},
    };
}

const FormationSettings& FormationSettings::Get(const IGameBoard& board) {
    return board.Setup().GetRequired<FormationSettings>();
}
