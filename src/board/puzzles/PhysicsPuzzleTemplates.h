// The templates of puzzles, one for each file in GameBoardPhysicsPuzzles/. Positions are in cells,
// relative to the middle of the piece.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "foundation/values/vector.h"

#include <map>
#include <string>

class GameBoardPhysicsPuzzle;
class PhysicsSystem;
class Piece;

// A line with a width. If it slows water, drops lose half of their speed when they touch it.
struct PuzzleWall {
    std::vector<Vector2> points;
    float width = 0.1f;
    bool slowsWater = false;

    void Members(MemberList& m);
};

struct PuzzleArea {
    Vector2 centre, size;  // for a box
    float radius = 0;      // for a circle; 0: it's a box

    void Members(MemberList& m);
};

// Pins are pulled out towards their left end.
struct PuzzlePin {
    Vector2 place;
    float angle = 0;  // degrees, anticlockwise
    float length = 1, width = 0.1f;

    void Members(MemberList& m);
};

struct PhysicsPuzzleTemplate {
    int startingWaterCount = 0;
    PuzzleArea startingWaterArea;
    PuzzleArea playArea;      // the puzzle is solved when no water is left in it
    float clampWaterVel = 3;  // cells a second: the highest speed in the play area
    std::vector<PuzzleWall> walls;

    virtual ~PhysicsPuzzleTemplate() = default;
    virtual void Members(MemberList& m);
    virtual std::unique_ptr<GameBoardPhysicsPuzzle> Start(Piece& piece,
                                                          PhysicsSystem& physics) const = 0;
};

struct RotatingPuzzleTemplate final : PhysicsPuzzleTemplate {
    std::unique_ptr<GameBoardPhysicsPuzzle> Start(Piece& piece,
                                                  PhysicsSystem& physics) const override;
};

struct PullThePinTemplate final : PhysicsPuzzleTemplate {
    std::vector<PuzzlePin> pins;

    PullThePinTemplate() { clampWaterVel = 10; }
    void Members(MemberList& m) override;
    std::unique_ptr<GameBoardPhysicsPuzzle> Start(Piece& piece,
                                                  PhysicsSystem& physics) const override;
};

class PhysicsPuzzleTemplates final : public SettingsBlock {
public:
    static constexpr std::string_view resourcesLocation = "GameBoardPhysicsPuzzles/";

    static std::expected<PhysicsPuzzleTemplates, std::string> Load(
        const std::string& contentFolder);
    static std::expected<std::unique_ptr<PhysicsPuzzleTemplate>, std::string> Read(
        std::string_view text);

    void Members(MemberList&) override {}
    const PhysicsPuzzleTemplate* Find(std::string_view puzzleId) const;

private:
    std::map<std::string, std::unique_ptr<PhysicsPuzzleTemplate>, std::less<>> templates_;
};
