#include "PhysicsPuzzleTemplates.h"

#include "PullThePinPhysicsPuzzle.h"
#include "RotatingPhysicsPuzzle.h"
#include "board/definitions/ContentParts.h"
#include "foundation/files/file_system.h"

#include <filesystem>

void PuzzleWall::Members(MemberList& m) {
    m("points", points);
    m("width", width, Between(0.01, 10));
    m("slowsWater", slowsWater);
}

void PuzzleArea::Members(MemberList& m) {
    m("centre", centre);
    m("size", size);
    m("radius", radius, AtLeast(0));
}

void PuzzlePin::Members(MemberList& m) {
    m("place", place);
    m("angle", angle);
    m("length", length, Between(0.01, 100));
    m("width", width, Between(0.01, 10));
}

void PhysicsPuzzleTemplate::Members(MemberList& m) {
    m("startingWaterCount", startingWaterCount, Between(0, 1000));
    m("startingWaterArea", startingWaterArea);
    m("playArea", playArea);
    m("clampWaterVel", clampWaterVel, AtLeast(0));
    m("walls", walls);
}

void PullThePinTemplate::Members(MemberList& m) {
    PhysicsPuzzleTemplate::Members(m);
    m("pins", pins);
}

std::unique_ptr<GameBoardPhysicsPuzzle> RotatingPuzzleTemplate::Start(
    Piece& piece, PhysicsSystem& physics) const {
    return std::make_unique<RotatingPhysicsPuzzle>(*this, piece, physics);
}

std::unique_ptr<GameBoardPhysicsPuzzle> PullThePinTemplate::Start(Piece& piece,
                                                                  PhysicsSystem& physics) const {
    return std::make_unique<PullThePinPhysicsPuzzle>(*this, piece, physics);
}

// ---------------------------------------------------------------- files
std::expected<std::unique_ptr<PhysicsPuzzleTemplate>, std::string> PhysicsPuzzleTemplates::Read(
    std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return std::unexpected(document.error());
    std::vector<std::string> problems;
    auto parts = ReadContentParts<PhysicsPuzzleTemplate>(document->Top(), problems);
    if (!problems.empty()) return std::unexpected(problems.front());
    if (parts.size() != 1) return std::unexpected("a puzzle must have exactly one kind");
    return std::move(parts.front());
}

std::expected<PhysicsPuzzleTemplates, std::string> PhysicsPuzzleTemplates::Load(
    const std::string& contentFolder) {
    PhysicsPuzzleTemplates all;
    for (const std::string& file : FileSystem::EnumerateFiles(
             contentFolder + "/" + std::string(resourcesLocation), "*.json",
             FileSystem::PathMode::FullPath, FileSystem::SearchOption::TopDirectoryOnly)) {
        const auto text = FileSystem::ReadAllText(file);
        if (!text) return std::unexpected(text.error());
        auto made = Read(*text);
        if (!made) return std::unexpected(file + ", " + made.error());
        all.templates_[std::filesystem::path(file).stem().string()] = std::move(*made);
    }
    return all;
}

const PhysicsPuzzleTemplate* PhysicsPuzzleTemplates::Find(std::string_view puzzleId) const {
    const auto found = templates_.find(puzzleId);
    return found == templates_.end() ? nullptr : found->second.get();
}
