#include "UnreachableAreas.h"

#include "board/attacks/Health.h"
#include "board/attacks/Power.h"
#include "board/goals/PieceSpecificGoalLogic.h"
#include "board/goals/SpreaderGoalLogic.h"
#include "board/level/LevelData.h"
#include "board/level/LevelFaults.h"
#include "board/level/UnlockableAreasData.h"
#include "foundation/collections/contains.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace {
class ClosedAreas {
public:
    ClosedAreas(const LevelData& level, const PieceDefinitions& definitions)
        : level_(level), definitions_(definitions) {
        if (const auto* const data = level.GetData<UnlockableAreasData>())
            for (const UnlockableAreaData& area : data->areas) closed_.push_back(&area);
    }

    // Opens areas until no other goal is in reach, because one area may contain what the next one
    // needs. Returns the first area that stays closed, or null.
    const UnlockableAreaData* OpenAll() {
        const auto opens = [this](const auto* area) { return IsReachable(area->unlockGoal); };
        while (std::erase_if(closed_, opens) > 0) continue;
        return closed_.empty() ? nullptr : closed_.front();
    }

private:
    // Must count like the goals in board/goals. Otherwise, the game refuses levels that can be won,
    // or accepts some that can't.
    bool IsReachable(const LevelGoal& goal) const {
        const PieceDefinition* const kind = definitions_.Get(goal.pieceId);
        if (!kind || goal.isCollectItemGoal) return true;
        const auto* const own = kind->GetComponent<PieceSpecificGoalLogic>();
        // Spreaders have to cover the closed cells too.
        if (own && own->goalLogicType == SpreaderGoalLogic::id) return false;
        const auto [before, behind] = Count(goal);
        if (own || goal.isClearAllGoal) return behind == 0;
        const bool countsOnce = kind->HasComponent<Health>();
        return before >= (countsOnce ? goal.pieceGoal : 1) || CanAppear(*kind);
    }

    struct Found {
        int before = 0, inClosedAreas = 0;
    };

    Found Count(const LevelGoal& goal) const {
        Found found;
        if (!level_.boardData.pieces) return found;
        for (const PieceData& piece : *level_.boardData.pieces)
            if (piece.id == goal.pieceId && MayHaveColour(piece, goal.colors))
                ++(IsClosed(piece.pos) ? found.inClosedAreas : found.before);
        return found;
    }

    static bool MayHaveColour(const PieceData& piece, MatchColors wanted) {
        for (const auto& state : piece.states)
            if (const auto* const colour = dynamic_cast<const ColorableState*>(state.get()))
                return colour->Colors() == wanted || colour->Colors() == MatchColors::None;
        return true;  // the piece gets a random colour
    }

    bool IsClosed(Coord at) const {
        return std::ranges::any_of(closed_, [at](const auto* area) { return area->Contains(at); });
    }

    // Whether the piece can appear later: from above, from a match, or from another piece, whose
    // definition then contains its name.
    bool CanAppear(const PieceDefinition& kind) const {
        if (kind.HasComponent<Power>() ||
            Contains(LevelFaults::FindSpawnablePieces(level_), kind.id))
            return true;
        if (!level_.boardData.pieces) return false;
        const std::string name = "\"" + kind.id + "\"";
        return std::ranges::any_of(*level_.boardData.pieces, [&](const PieceData& piece) {
            const PieceDefinition* const other = definitions_.Get(piece.id);
            return other && !IsClosed(piece.pos) && ComponentsMention(*other, name);
        });
    }

    static bool ComponentsMention(const PieceDefinition& kind, const std::string& name) {
        return std::ranges::any_of(kind.IterateComponents(), [&name](const auto& component) {
            return JsonSerializer::Write(memberType<PieceComponent>, component.get())
                .contains(name);
        });
    }

    const LevelData& level_;
    const PieceDefinitions& definitions_;
    std::vector<const UnlockableAreaData*> closed_;
};
}  // namespace

std::string FindUnreachableArea(const LevelData& level, const PieceDefinitions& definitions) {
    const UnlockableAreaData* const closed = ClosedAreas(level, definitions).OpenAll();
    if (!closed) return {};
    return Format(
        "Level \"{0}\": the area at {1} {2} can never open, because its goal \"{3}\" can't be "
        "reached while it's closed",
        level.name, closed->left, closed->bottom, closed->unlockGoal.pieceId);
}
