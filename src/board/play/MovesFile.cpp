/*
 * Reads a file of moves line by line. The first word and the number of words choose a reader for
 * the action, and a line without a keyword is taken for cells. The readers fill in a MoveLine and
 * return false if a word doesn't fit. ReadMoves turns that into an error with the line's number,
 * and the lines before it are dropped.
 */
#include "MovesFile.h"

#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"

#include <span>

namespace {
bool ReadCells(std::span<const std::string_view> words, SwapInputInfo& move) {
    if (words.size() != 2 && words.size() != 4) return false;
    int numbers[4];
    // The index wraps around for a tap, so "3 4" gives 3, 4, 3, 4, while "3 4 3 5" is read as it
    // is.
    for (std::size_t i = 0; i < 4; ++i) {
        const auto number =
            ReadNumber<int>(words[i % words.size()]);  // a tap has the same cell twice
        if (!number) return false;
        numbers[i] = *number;
    }
    move = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}, words.size() == 4};
    return true;
}

bool ReadBooster(std::span<const std::string_view> words, MoveLine& line) {
    // Counts the keyword, so there is either no cell or a whole one. "use ID 3" is refused.
    if (words.size() != 2 && words.size() != 4) return false;
    line.action = MoveLine::UseBooster;
    line.booster = words[1];
    if (words.size() == 2) return true;
    const auto x = ReadNumber<int>(words[2]), y = ReadNumber<int>(words[3]);
    if (x && y) line.target = Coord{*x, *y};
    // The target is still empty here if one of the numbers couldn't be read.
    return line.target.has_value();
}

// "turn 3 4 90", "pull 3 4 1"
bool ReadPuzzle(std::span<const std::string_view> words, MoveLine& line) {
    if (words.size() != 4) return false;
    const auto x = ReadNumber<int>(words[1]), y = ReadNumber<int>(words[2]);
    if (!x || !y) return false;
    line.target = Coord{*x, *y};
    line.action = words[0] == "turn" ? MoveLine::Turn : MoveLine::Pull;
    // The last word is read both ways, but the action decides which reading must succeed. "turn 3
    // 4 22.5" is fine whatever the pin becomes.
    const auto degrees = ReadNumber<float>(words[3]);
    const auto pin = ReadNumber<int>(words[3]);
    line.degrees = degrees.value_or(0);
    line.pin = pin.value_or(0);
    return line.action == MoveLine::Turn ? degrees.has_value() : pin.has_value();
}

bool ReadAction(std::span<const std::string_view> words, MoveLine& line) {
    // With another number of words, "add" and "input" fall through to ReadCells, which refuses
    // them because they aren't numbers.
    if (words.size() == 2 && words[0] == "add") {
        const auto moves = ReadNumber<int>(words[1]);
        line.action = MoveLine::AddMoves;
        line.moves = moves.value_or(0);
        return moves.has_value();
    }
    if (words.size() == 2 && words[0] == "input") {
        line.action = words[1] == "on" ? MoveLine::OpenInput : MoveLine::CloseInput;
        return words[1] == "on" || words[1] == "off";
    }
    if (words[0] == "use") return ReadBooster(words, line);
    if (words[0] == "turn" || words[0] == "pull") return ReadPuzzle(words, line);
    return ReadCells(words, line.move);
}

bool ReadLine(std::span<const std::string_view> words, MoveLine& line) {
    // "@120 3 4" sets tick 120 and leaves "3 4" for ReadAction. A tick with nothing after it is
    // refused below, which also ensures that ReadAction has a first word to look at.
    if (words[0].starts_with('@')) {
        line.tick = ReadNumber<int>(words[0].substr(1));
        if (!line.tick) return false;
        words = words.subspan(1);
    }
    return !words.empty() && ReadAction(words, line);
}
}  // namespace

std::expected<std::vector<MoveLine>, std::string> ReadMoves(std::string_view text) {
    std::vector<MoveLine> lines;
    int number = 0;
    for (const std::string_view line : Split(text, '\n')) {
        // Counts empty lines and comments too, so that the number is the one an editor shows.
        ++number;
        const auto words = SplitWords(Trim(line));
        if (words.empty() || words[0].starts_with('#')) continue;
        if (!ReadLine(words, lines.emplace_back(MoveLine{.number = number})))
            return std::unexpected(Format("line {0} isn't a move: \"{1}\"", number, Trim(line)));
    }
    return lines;
}

std::string ToText(const SwapInputInfo& move) {
    const std::string from = Format("{0} {1}", move.from.x, move.from.y);
    return move.SingleCellClick() ? from : Format("{0} {1} {2}", from, move.to.x, move.to.y);
}
