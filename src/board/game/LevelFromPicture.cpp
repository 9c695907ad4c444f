#include "Picture.h"
#include "PictureSymbols.h"
#include "board/attacks/Health.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/LevelGoals.h"
#include "board/level/LevelRegions.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "board/level/UnlockableAreasData.h"
#include "board/model/ColorableState.h"
#include "foundation/records/json_text.h"

#include <algorithm>
#include <charconv>
#include <sstream>
#include <stdexcept>

namespace {
struct PictureError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Layout {
    std::vector<CellData> cells;
    std::vector<PieceData> pieces;
};

// Reads the explanation of a sign: "grass*2 + crate:G LauncherState{…} [CTBG]".
class SymbolParser {
public:
    SymbolParser(std::string_view text, Layout& into) : rest_(text), layout_(into) {}

    void PutAt(Coord at) {
        CellData& cell = layout_.cells.emplace_back(at);
        if (rest_.starts_with('[')) return ReadTraits(cell);
        do ReadPiece(at);
        while (Consume(" + "));
        if (Consume(" ")) ReadTraits(cell);
        if (!rest_.empty()) Fail("the end");
    }

private:
    bool Consume(std::string_view text) {
        if (!rest_.starts_with(text)) return false;
        rest_.remove_prefix(text.size());
        return true;
    }

    [[noreturn]] void Fail(const std::string& expected) const {
        throw PictureError("expected " + expected + " before \"" + std::string(rest_) + "\"");
    }

    std::string_view TakeFirst(std::size_t length) {
        const auto taken = rest_.substr(0, length);
        rest_.remove_prefix(taken.size());
        return taken;
    }

    std::string_view TakeName() {
        const auto isPart = [](char c) {
            return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
                   c == '_' || c == '-' || c == PictureSymbols::undecidedColour;
        };
        const auto end = std::ranges::find_if_not(rest_, isPart);
        if (end == rest_.begin()) Fail("a name");
        return TakeFirst(std::size_t(end - rest_.begin()));
    }

    // Returns "{…}", or an empty string if no brace follows.
    std::string_view TakeMembers() {
        if (!rest_.starts_with('{')) return {};
        int open = 0;
        bool inText = false;
        for (std::size_t i = 0; i < rest_.size(); ++i) {
            if (rest_[i] == '"' && rest_[i - 1] != '\\') inText = !inText;
            if (inText) continue;
            open += (rest_[i] == '{') - (rest_[i] == '}');
            if (open == 0) return TakeFirst(i + 1);
        }
        Fail("a closing brace");
    }

    template <class Base> std::unique_ptr<Base> TakeRecord() {
        const auto id = TakeName();
        auto record = Kinds<Base>::Make(id);
        if (!record) throw PictureError("unknown name \"" + std::string(id) + "\"");
        if (const auto members = TakeMembers(); !members.empty()) {
            std::vector<std::string> problems;
            const std::string broken =
                JsonSerializer::Read(members, memberType<Base>, record.get(), &problems);
            if (!broken.empty()) throw PictureError(broken);
            if (!problems.empty()) throw PictureError(problems.front());
        }
        return record;
    }

    void ReadPiece(Coord at) {
        if (Consume("(")) {  // covered by a piece that begins elsewhere
            TakeName();
            if (!Consume(")")) Fail("\")\"");
            return;
        }
        PieceData piece{at, std::string(TakeName()), {}};
        if (piece.id.size() == 1) ReadShortName(piece);
        for (;;) {
            if (Consume(":"))
                AddColour(piece, TakeName());
            else if (Consume("*"))
                AddHitPoints(piece);
            else
                break;
        }
        while (rest_.starts_with(' ') && !rest_.starts_with(" + ") && !rest_.starts_with(" [")) {
            Consume(" ");
            piece.states.push_back(TakeRecord<RuntimeState>());
        }
        layout_.pieces.push_back(std::move(piece));
    }

    // "R" is the ordinary piece in red.
    void ReadShortName(PieceData& piece) {
        const char letter = piece.id[0];
        const bool isColour = ColourOf(letter) != MatchColors::None;
        if (!isColour && letter != PictureSymbols::undecidedColour) return;
        piece.id = PictureSymbols::ordinaryPiece;
        if (isColour) AddColour(piece, {&letter, 1});
    }

    static MatchColors ColourOf(char letter) {
        for (const auto& [colour, itsLetter] : PictureSymbols::colours)
            if (itsLetter == letter) return colour;
        return MatchColors::None;
    }

    void AddColour(PieceData& piece, std::string_view letters) {
        auto state = std::make_unique<ColorableState>();
        for (const char letter : letters) {
            const MatchColors colour = ColourOf(letter);
            if (colour == MatchColors::None)
                throw PictureError(std::string("unknown colour '") + letter +
                                   "', only R, G, B, Y and P exist");
            state->SetColors(state->Colors() | colour);
        }
        piece.states.push_back(std::move(state));
    }

    void AddHitPoints(PieceData& piece) {
        int hitPoints = 0;
        const auto [end, error] =
            std::from_chars(rest_.data(), rest_.data() + rest_.size(), hitPoints);
        if (error != std::errc()) Fail("hit points");
        TakeFirst(std::size_t(end - rest_.data()));
        auto state = std::make_unique<HealthState>();
        state->SetHitPoints(hitPoints);
        piece.states.push_back(std::move(state));
    }

    void ReadTraits(CellData& cell) {
        if (!Consume("[")) Fail("\"[\"");
        do cell.traits.push_back(TakeRecord<CellTrait>());
        while (Consume(", "));
        if (!Consume("]")) Fail("\"]\"");
    }

    std::string_view rest_;
    Layout& layout_;
};

std::vector<std::string_view> SplitLines(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        lines.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return lines;
}

std::string_view FindExplanation(char sign, const std::vector<std::string_view>& explanations) {
    for (const auto line : explanations)
        if (line.size() > 4 && line[0] == sign && line.substr(1, 3) == " = ") return line.substr(4);
    if (!PictureSymbols::predefined.contains(sign))
        throw PictureError(std::string("there is no line for '") + sign + "', such as \"" + sign +
                           " = crate\"");
    const auto at = PictureSymbols::predefined.find(sign);
    return PictureSymbols::predefined.substr(at, 1);
}

// "crate*2 + R*10": written like the pieces of a cell, but the numbers are amounts.
std::vector<LevelGoal> ReadGoals(std::string_view text) {
    Layout wanted;
    SymbolParser(text, wanted).PutAt({});
    std::vector<LevelGoal> goals;
    for (const PieceData& piece : wanted.pieces) {
        LevelGoal& goal = goals.emplace_back(piece.id, 1);
        for (const auto& state : piece.states) {
            if (const auto* const amount = dynamic_cast<const HealthState*>(state.get()))
                goal.pieceGoal = amount->HitPoints();
            if (const auto* const colour = dynamic_cast<const ColorableState*>(state.get()))
                goal.colors = colour->Colors();
        }
    }
    return goals;
}

// The rest of the line that starts with this text, such as "goals = ". Empty if there's no such
// line.
std::string_view FindLine(std::string_view before, const std::vector<std::string_view>& lines) {
    for (const auto line : lines)
        if (line.starts_with(before)) return line.substr(before.size());
    return {};
}

// Reads left, bottom, right and top of a region or an area.
template <class Part> void ReadSides(std::istream& text, Part& part, const char* expected) {
    text >> part.left >> part.bottom >> part.right >> part.top;
    if (!text) throw PictureError(expected);
}

// "0 0 4 1, 0 3 4 4"
std::vector<LevelRegion> ReadRegions(std::string_view line) {
    std::istringstream text{std::string(line)};
    std::vector<LevelRegion> regions;
    for (char comma = ','; comma == ',';) {
        ReadSides(text, regions.emplace_back(),
                  "a region needs four numbers: left, bottom, right, top");
        if (!(text >> comma)) break;
    }
    if (text) throw PictureError("regions must be separated by commas");
    return regions;
}

// "0 4 3 6 crate*4, 5 4 6 6 R*10"
std::vector<UnlockableAreaData> ReadAreas(std::string_view line) {
    constexpr const char* expected =
        "an area needs four numbers and a goal, such as 0 4 3 6 crate*4";
    std::istringstream text{std::string(line)};
    std::vector<UnlockableAreaData> areas;
    for (std::string goal; std::getline(text >> std::ws, goal, ',');) {
        std::istringstream one(goal);
        ReadSides(one, areas.emplace_back(), expected);
        if (!std::getline(one >> std::ws, goal)) throw PictureError(expected);
        areas.back().unlockGoal = ReadGoals(goal).front();
    }
    return areas;
}

// "Water 200": what flows, and how much comes from each water tap.
void ReadFlow(std::string_view line, PhysicsLevelFeatureData& flow) {
    std::istringstream text{std::string(line)};
    std::string theme;
    text >> theme >> flow.waterPerSpawnPoint;
    const std::string document = "{\"render\":\"" + theme + "\"}";
    std::vector<std::string> problems;
    const std::string broken =
        JsonSerializer::Read(document, memberType<PhysicsLevelFeatureData>, &flow, &problems);
    if (!text || !broken.empty() || !problems.empty())
        throw PictureError("the flow must look like \"flow = Water 200\"");
}

BoardData ReadBoard(std::vector<std::string_view> rows,
                    const std::vector<std::string_view>& explanations) {
    BoardData board;
    Layout layout;
    board.height = int(rows.size());
    board.width = rows.empty() ? 0 : int(rows.front().size());
    for (int y = 0; y < board.height; ++y) {
        const std::string_view row = rows[std::size_t(board.height - 1 - y)];
        if (int(row.size()) != board.width)
            throw PictureError("row \"" + std::string(row) + "\" is not as long as the first one");
        for (int x = 0; x < board.width; ++x) {
            const char sign = row[std::size_t(x)];
            if (sign == PictureSymbols::emptyCell)
                layout.cells.emplace_back(Coord{x, y});
            else if (sign != PictureSymbols::noCell)
                SymbolParser(FindExplanation(sign, explanations), layout).PutAt({x, y});
        }
    }
    board.cells = std::move(layout.cells);
    board.pieces = std::move(layout.pieces);
    return board;
}
}  // namespace

std::expected<std::unique_ptr<LevelData>, std::string> LevelFromPicture(std::string_view picture) {
    auto level = std::make_unique<LevelData>();
    level->SetData(std::make_unique<LevelBasicData>());
    auto rows = SplitLines(picture);
    const auto blank = std::ranges::find(rows, std::string_view());
    const std::vector<std::string_view> explanations(blank, rows.end());
    rows.erase(blank, rows.end());
    try {
        level->boardData = ReadBoard(std::move(rows), explanations);
        if (const auto goals = FindLine("goals = ", explanations); !goals.empty())
            level->Edit<LevelGoals>().goals = ReadGoals(goals);
        if (const auto regions = FindLine("regions = ", explanations); !regions.empty()) {
            level->Edit<LevelRegions>().regions = ReadRegions(regions);
            level->Edit<LevelRegions>().OnMembersRead();
        }
        if (const auto areas = FindLine("areas = ", explanations); !areas.empty())
            level->Edit<UnlockableAreasData>().areas = ReadAreas(areas);
        if (const auto flow = FindLine("flow = ", explanations); !flow.empty())
            ReadFlow(flow, level->Edit<PhysicsLevelFeatureData>());
    } catch (const PictureError& bad) {
        return std::unexpected(std::string("This picture can't be read: ") + bad.what());
    }
    return level;
}
