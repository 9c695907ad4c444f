/*
 * Turns recordings into tagged, compressed text and back, and refuses those that the board
 * couldn't play. Reading strips the quotes, unpacks the text if it has the tag, decodes the JSON
 * strictly and then looks for faults. The structural checks come first, because later ones use the
 * level and its basic data without asking again. A failure is returned as the rest of a sentence,
 * and the first one found ends the reading.
 */
#include "LevelRecordingText.h"

#include "LevelRecordingActions.h"
#include "board/attacks/Power.h"
#include "board/definitions/PieceDefinition.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelFaults.h"
#include "foundation/files/gzip.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/base64.h"
#include "foundation/text/format.h"

#include <cmath>

// The limit is for the unpacked size, 16,777,216 bytes. A short compressed text can expand to a
// huge one, so its own length says little.
static constexpr std::size_t maxJsonBytes = 16 << 20;  // about a hundred times a long game
static constexpr int maxTick = 10'000'000;             // two days of play
// An int holds about 2,147 times this number, which leaves room for adding up many accepted
// values.
static constexpr int maxNumber = 1'000'000;            // for hit points, moves, cells and so on

// Trailing newlines go first, since they would hide the closing quote. "CLR:x" in quotes and with
// a newline at the end becomes CLR:x. The result points into the caller's text, which must outlive
// it.
static std::string_view StripQuotes(std::string_view text) {
    while (text.ends_with('\n')) text.remove_suffix(1);
    // Without the size check, a lone quote character would count as both the opening and the
    // closing one.
    const bool isQuoted = text.size() > 1 && text.starts_with('"') && text.ends_with('"');
    return isQuoted ? text.substr(1, text.size() - 2) : text;
}

std::string LevelRecordingCompressor::Compress(std::string_view levelRecordingJson) {
    // The :: is needed. Inside this class, a plain Compress would find this method, which would
    // then call itself forever.
    return std::string(compressedRecordingTag) + ToBase64(::Compress(levelRecordingJson));
}

std::expected<std::string, std::string> LevelRecordingCompressor::DeCompress(
    std::string_view data) {
    data = StripQuotes(data);
    if (!IsCompressedLevelRecordingData(data)) return std::unexpected("isn't a recording");
    const auto bytes = FromBase64(data.substr(compressedRecordingTag.size()));
    if (!bytes) return std::unexpected("is cut off, or isn't valid Base64");
    return Decompress(*bytes, maxJsonBytes);
}

// ---------------------------------------------------------------- checking that it can be played
// Seeds, ticks, and the target of a booster. The target of a booster that needs none consists of
// the largest and the smallest int.
static bool MayBeLarge(const std::string& name, const std::string& place) {
    return name == "s" || name == "ti" || name == "p" || (name == "rs" && place.empty());
}

// Returns the path of the first number that is too large for any game, or an empty string. Such a
// number could make an int overflow when the board adds numbers up.
static std::string FindTooLargeNumber(const Json& value, const std::string& place = "") {
    if (std::abs(value.Number()) > maxNumber) return place;
    for (const auto& [name, member] : value.Members()) {
        if (MayBeLarge(name, place)) continue;
        // The path grows on the way down. Member "b" of member "a" is "a.b", and the third item in
        // it is "a.b[2]". The dot is left out at the outermost level, where the place is still
        // empty.
        std::string found = FindTooLargeNumber(member, place + (place.empty() ? "" : ".") + name);
        if (!found.empty()) return found;
    }
    for (int i = 0; const Json& item : value.Items()) {
        std::string found = FindTooLargeNumber(item, Format("{0}[{1}]", place, i++));
        if (!found.empty()) return found;
    }
    return {};
}

static std::string FindRecordingError(const LevelRecordingStep& step,
                                      const PieceDefinitions& definitions) {
    // Must come first, as a step without an action has nothing for the checks below to look at.
    if (!step.actionData) return Format("has a step without an action at tick {0}", step.tickCount);
    // Ticks have a range of their own, up to ten times maxNumber.
    if (step.tickCount < 0 || step.tickCount > maxTick)
        return Format("has a step at tick {0}; ticks must be from 0 to {1}", step.tickCount,
                      maxTick);
    const auto* const placed =
        dynamic_cast<const PlacePowerPieceActionData*>(step.actionData.get());
    if (!placed) return "";
    const PieceDefinition* const piece = definitions.Get(placed->pieceId);
    if (!piece) return "places the unknown piece \"" + placed->pieceId + "\"";
    // A known piece isn't enough. This action may place just those pieces that have a Power
    // component.
    if (piece->HasComponent<Power>()) return "";
    return "places \"" + piece->id + "\", which isn't a power piece";
}

// Adds up the sizes of the grants, so that a negative one can't hide a positive one: 900,000,
// -900,000 and 900,000 count as 2,700,000. The sum has 64 bits because 3,000 grants of a million
// each wouldn't fit into an int.
static std::int64_t CountGrantedMoves(const LevelRecording& recording) {
    std::int64_t moves = 0;
    for (const LevelRecordingStep& step : recording.steps)
        if (const auto* const granted =
                dynamic_cast<const AddMovesActionData*>(step.actionData.get()))
            moves += std::abs(granted->moves);
    return moves;
}

static std::string FindRecordingError(const LevelRecording& recording,
                                      const PieceDefinitions& definitions) {
    const float step = recording.fixedTimeStep;
    // Written as a negation so that NaN is refused too. Every comparison with NaN is false, so
    // asking for step < 0.001f || step > 0.1f would let it through.
    if (!(step >= 0.001f && step <= 0.1f))
        return Format("has steps of {0} seconds; they must be from 0.001 to 0.1", step);
    const LevelData* const level = recording.levelData.get();
    if (!level || !level->boardData.cells || !level->boardData.pieces ||
        !level->GetData<LevelBasicData>())
        return "has no level inside";
    for (const LevelRecordingStep& one : recording.steps)
        if (std::string fault = FindRecordingError(one, definitions); !fault.empty()) return fault;
    const std::string piece = LevelFaults::FindUnknownPiece(*level, definitions);
    if (!piece.empty()) return "contains the unknown piece \"" + piece + "\"";
    // Searches the recording as it would be written to JSON. One search thus covers the level and
    // the steps, without a list of their fields.
    const std::string excess = FindTooLargeNumber(JsonSerializer::ObjectToHashtable(recording));
    if (!excess.empty()) return "has a number at " + excess + " that is too large";
    const int moves = level->GetData<LevelBasicData>()->moves;
    // Follows the search for large numbers, which is there to keep such sums within an int. A
    // level with 20 moves and an adjustment of -25 is refused; -20 leaves 0 and is accepted.
    if (moves + recording.movesAdjustment < 0)
        return Format("takes {0} moves from a level that has {1}", -recording.movesAdjustment,
                      moves);
    const std::int64_t granted = CountGrantedMoves(recording);
    return granted > maxNumber ? Format("grants {0} moves, which is too many", granted) : "";
}

std::string LevelRecordingParser::ToText(const LevelRecording& recording) {
    return LevelRecordingCompressor::Compress(JsonSerializer::Encode(recording));
}

std::expected<LevelRecording, std::string> LevelRecordingParser::TryParseRecording(
    std::string_view recordingData, const PieceDefinitions& definitions) {
    recordingData = StripQuotes(recordingData);
    std::string json(recordingData);
    // Text without the tag is taken to be plain JSON and decoded as it stands.
    if (LevelRecordingCompressor::IsCompressedLevelRecordingData(recordingData)) {
        auto unpacked = LevelRecordingCompressor::DeCompress(recordingData);
        if (!unpacked) return std::unexpected(std::move(unpacked).error());
        json = *std::move(unpacked);
    }
    auto recording = JsonSerializer::Decode<LevelRecording>(json, JsonSerializer::Strict);
    if (!recording) return std::unexpected("can't be read: " + recording.error());
    if (std::string fault = FindRecordingError(*recording, definitions); !fault.empty())
        return std::unexpected(std::move(fault));
    return recording;
}
