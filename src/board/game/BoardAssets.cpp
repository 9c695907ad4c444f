/*
 * Loads the JSON files that a board needs and checks them against each other. Load stops at the
 * first failure and returns its message. On success, the evaluators and puzzle templates are moved
 * into the settings, which are returned with the piece definitions.
 */
#include "BoardAssets.h"

#include "board/puzzles/PhysicsPuzzleTemplates.h"
#include "board/targets/TargetEvaluators.h"
#include "foundation/files/file_system.h"

template <class T>
static std::expected<T, std::string> LoadAsset(const std::string& folder, const std::string& name) {
    // "content" and "TargetEvaluators" give "content/TargetEvaluators.json".
    const std::string path = folder + "/" + name + ".json";
    const auto text = FileSystem::ReadAllText(path);
    if (!text) return std::unexpected(text.error());
    auto asset = T::Read(*text);
    // The path is put in front here, while a failed read passes its error on unchanged.
    if (!asset) return std::unexpected(path + ", " + asset.error());
    return asset;
}

std::expected<BoardAssets, std::string> BoardAssets::Load(const std::string& contentFolder) {
    auto settings = LoadAsset<GameBoardSettings>(contentFolder, "EngineSettings");
    if (!settings) return std::unexpected(settings.error());
    auto evaluators = LoadAsset<TargetEvaluators>(contentFolder, "TargetEvaluators");
    if (!evaluators) return std::unexpected(evaluators.error());
    auto definitions = LoadAsset<PieceDefinitions>(contentFolder, "GameBoard/PieceDefinitions");
    if (!definitions)
        return std::unexpected(
            "Unable to load PieceDefinitions asset in resource path "
            "'GameBoard/PieceDefinitions': " +
            definitions.error());
    // Needs the loaded definitions, and must run before the evaluators are moved away below. An
    // empty string means that no name is missing.
    const std::pair<const char*, std::string> named[] = {
        {"EngineSettings", settings->FindUndefinedPiece(*definitions)},
        {"TargetEvaluators", evaluators->FindUndefinedPiece(*definitions)},
    };
    for (const auto& [file, missing] : named)
        if (!missing.empty())
            return std::unexpected(contentFolder + "/" + file + ".json names the piece \"" +
                                   missing + "\", which isn't defined");
    auto puzzles = PhysicsPuzzleTemplates::Load(contentFolder);
    if (!puzzles) return std::unexpected(puzzles.error());
    // From here on nothing can return an error, so the parts can be moved. The settings go last,
    // because they take in the other two first.
    settings->Add<PhysicsPuzzleTemplates>() = std::move(*puzzles);
    settings->Add<TargetEvaluators>() = std::move(*evaluators);
    return BoardAssets{std::move(*settings), std::move(*definitions)};
}
