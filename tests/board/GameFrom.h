// Whole games for tests: a board with its attempt and its recording.
#pragma once
#include "board/BoardFrom.h"
#include "board/play/GameboardAccess.h"
#include "board/play/HeadlessGame.h"
#include "board/play/LevelRecordingText.h"
#include "board/play/LevelRecordings.h"
#include "board/view/VisualGameboardFacade.h"
#include "engine/files/roots.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"

#include <map>

void RegisterVisuals();

// Creates the objects that the game gets from its container.
struct TestGames {
    struct Settings final : IGameBoardClientSettings {
        bool HintsEnabled() const override { return hintsEnabled; }
        void SetHintsEnabled(bool enabled) override { hintsEnabled = enabled; }
        bool hintsEnabled = true;
    } settings;

    LevelRecordings recordings{"/nowhere", "1.0"};
    // The templates of the board's view, by their paths. Tests can add more.
    std::map<std::string, std::string> looks{
        {"GameBoard/VisualBoard", "{ world: true, VisualBoard: {} }"}};
    Templates templates{[this](const std::string& path) -> std::expected<std::string, std::string> {
        const auto found = looks.find(path);
        return found == looks.end() ? "{ world: true }" : found->second;
    }};
    NodeTree tree;
    VisualGameboardFacadeFactory visuals;
    GameboardAccess access{settings, recordings, visuals};

    TestGames() {
        static const bool registered = [] {
            GameAssets();
            RegisterLevelRecordings();
            RegisterVisuals();
            fileRoots.content = SOURCE_FOLDER "/content";
            return true;
        }();
        static_cast<void>(registered);
    }

    std::expected<LevelRecording, std::string> Read(std::string_view recording) {
        return LevelRecordingParser::TryParseRecording(recording, access.Assets().definitions);
    }
};
