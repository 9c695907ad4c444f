#include "LevelRecordingText.h"

#include "LevelRecordingActions.h"
#include "board/attacks/Power.h"
#include "board/definitions/PieceDefinition.h"
#include "board/level/LevelBasicData.h"
#include "board/level/SpawningConfiguration.h"
#include "foundation/files/gzip.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/base64.h"
#include "foundation/text/format.h"

static constexpr std::size_t mostJsonBytes = 16 << 20;  // some hundred times a long game
static constexpr int lastTick = 10'000'000;             // two days of play

static std::string_view WithoutQuotes(std::string_view text) {
    while (text.ends_with('\n')) text.remove_suffix(1);
    const bool isQuoted = text.size() > 1 && text.starts_with('"') && text.ends_with('"');
    return isQuoted ? text.substr(1, text.size() - 2) : text;
}

std::string LevelRecordingCompressor::Compress(std::string_view levelRecordingJson) {
    return std::string(compressedRecordingTag) + ToBase64(::Compress(levelRecordingJson));
}

std::expected<std::string, std::string> LevelRecordingCompressor::DeCompress(
    std::string_view data) {
    data = WithoutQuotes(data);
    if (!IsCompressedLevelRecordingData(data)) return std::unexpected("isn't a recording");
    const auto bytes = FromBase64(data.substr(compressedRecordingTag.size()));
    if (!bytes) return std::unexpected("is cut off, or isn't in Base64 form");
    return Decompress(*bytes, mostJsonBytes);
}

// ---------------------------------------------------------------- whether it can be played
// The first piece that nobody has defined.
static std::string FindUnknownPiece(const LevelRecording& recording,
                                    const PieceDefinitions& definitions) {
    std::string unknown;
    const auto check = [&](const std::string& id) {
        if (unknown.empty() && !id.empty() && !definitions.Get(id)) unknown = id;
    };
    const LevelData& level = *recording.levelData;
    for (const PieceData& piece : *level.boardData.pieces) check(piece.id);
    if (const auto* const spawning = level.GetData<SpawningConfiguration>())
        for (const Spawner& spawner : spawning->spawners) check(spawner.pieceId);
    for (const LevelRecordingStep& step : recording.steps)
        if (const auto* const placed =
                dynamic_cast<const PlacePowerPieceActionData*>(step.actionData.get()))
            check(placed->pieceId);
    return unknown;
}

static std::string FindFault(const LevelRecordingStep& step, const PieceDefinitions& definitions) {
    if (!step.actionData) return Format("has nothing to do in its step at {0}", step.tickCount);
    if (step.tickCount > lastTick)
        return Format("has a step at tick {0}, when no game is still played", step.tickCount);
    const auto* const placed =
        dynamic_cast<const PlacePowerPieceActionData*>(step.actionData.get());
    const PieceDefinition* const piece = placed ? definitions.Get(placed->pieceId) : nullptr;
    if (piece && !piece->HasComponent<Power>())
        return "places \"" + piece->id + "\", which isn't a power piece";
    return "";
}

static std::string FindFault(const LevelRecording& recording, const PieceDefinitions& definitions) {
    const float step = recording.fixedTimeStep;
    if (!(step >= 0.001f && step <= 0.1f))
        return Format("has steps of {0} seconds; they may have 0.001 to 0.1", step);
    const LevelData* const level = recording.levelData.get();
    if (!level || !level->boardData.cells || !level->boardData.pieces ||
        !level->GetData<LevelBasicData>())
        return "has no level inside";
    for (const LevelRecordingStep& one : recording.steps)
        if (std::string fault = FindFault(one, definitions); !fault.empty()) return fault;
    const std::string piece = FindUnknownPiece(recording, definitions);
    return piece.empty() ? piece : "names the piece \"" + piece + "\", which nobody knows";
}

std::string LevelRecordingParser::ToText(const LevelRecording& recording) {
    return LevelRecordingCompressor::Compress(JsonSerializer::Encode(recording));
}

std::expected<LevelRecording, std::string> LevelRecordingParser::TryParseRecording(
    std::string_view recordingData, const PieceDefinitions& definitions) {
    recordingData = WithoutQuotes(recordingData);
    std::string json(recordingData);
    if (LevelRecordingCompressor::IsCompressedLevelRecordingData(recordingData)) {
        auto unpacked = LevelRecordingCompressor::DeCompress(recordingData);
        if (!unpacked) return std::unexpected(std::move(unpacked).error());
        json = *std::move(unpacked);
    }
    auto recording = JsonSerializer::Decode<LevelRecording>(json, JsonSerializer::Strict);
    if (!recording) return std::unexpected("can't be read: " + recording.error());
    if (std::string fault = FindFault(*recording, definitions); !fault.empty())
        return std::unexpected(std::move(fault));
    return recording;
}
