#include "GameBoardSettings.h"

#include "ContentParts.h"
#include "foundation/records/type_name.h"

#include <stdexcept>

std::expected<GameBoardSettings, std::string> GameBoardSettings::Read(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return std::unexpected(document.error());
    GameBoardSettings settings;
    std::vector<std::string> problems;
    settings.blocks_ = ReadContentParts<SettingsBlock>(document->Top(), problems);
    if (!problems.empty()) return std::unexpected(problems.front());
    return settings;
}

const SettingsBlock* GameBoardSettings::Find(const std::type_info& type) const {
    for (const auto& held : blocks_)
        if (const SettingsBlock& block = *held; typeid(block) == type) return &block;
    return nullptr;
}

std::string GameBoardSettings::FindUndefinedPiece(const PieceDefinitions& definitions) const {
    for (const auto& block : blocks_)
        if (std::string missing = block->FindUndefinedPiece(definitions); !missing.empty())
            return missing;
    return {};
}

void GameBoardSettings::FailMissing(const std::type_info& type) {
    throw std::logic_error(NameOf(type) + " missing from gameboard setup");
}
