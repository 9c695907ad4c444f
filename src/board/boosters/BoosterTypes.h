// All boosters. To add one, write a class here and list it in BoosterRegistry.cpp. Players only get
// a button for it if content/BoostersMetaData.json has an entry with the same id.
#pragma once
#include "IBoardBooster.h"

class Cell;
class Piece;

// By default, a booster needs no cell and can always run.
class BoosterType : public IBoardBooster {
public:
    std::string_view Id() const final { return id_; }
    std::string_view Name() const final { return name_; }
    float CoolDownDelay() const final { return coolDownDelay_; }
    bool CanRunAt(IGameBoard&, Coord) const override { return true; }
    bool RequiresPosition() const override { return false; }

protected:
    BoosterType(std::string_view id, std::string_view name, float coolDownDelay)
        : id_(id), name_(name), coolDownDelay_(coolDownDelay) {}

private:
    const std::string_view id_, name_;
    const float coolDownDelay_;
};

// ---------------------------------------------------------------- hits
class BoosterHitSingle final : public BoosterType {
public:
    BoosterHitSingle() : BoosterType("BoosterClearSingle", "Hammer", 2) {}
    bool RequiresPosition() const override { return true; }
    bool CanRunAt(IGameBoard& board, Coord at) const override;
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;

    // The lowest piece in the cell that has hit points or can be hit by power pieces, or null.
    static Piece* TryFindValidPieceFromCell(const Cell& cell);
};

class BoosterHitLine : public BoosterType {
public:
    bool RequiresPosition() const final { return true; }
    bool CanRunAt(IGameBoard& board, Coord at) const final;

protected:
    using BoosterType::BoosterType;
};

class BoosterHitRow final : public BoosterHitLine {
public:
    BoosterHitRow() : BoosterHitLine("BoosterClearHorizontal", "Circular Saw", 3) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};

class BoosterHitColumn final : public BoosterHitLine {
public:
    BoosterHitColumn() : BoosterHitLine("BoosterClearVertical", "Robot", 3) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};

// ---------------------------------------------------------------- the whole board
class BoosterShuffle final : public BoosterType {
public:
    BoosterShuffle() : BoosterType("BoosterShuffle", "Shuffle", 3) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};

class BoosterDoubleMagic final : public BoosterType {
public:
    BoosterDoubleMagic() : BoosterType("DoubleMagic", "Double Magic", 0.01f) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};

class BoosterDoubleSeeker final : public BoosterType {
public:
    BoosterDoubleSeeker() : BoosterType("DoubleSeeker", "Double Seekers", 0.1f) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};

// ---------------------------------------------------------------- power pieces in random cells
class BoosterSpawnPiece : public BoosterType {
public:
    BoosterRun RunAt(IGameBoard& board, Coord at) const final;

protected:
    BoosterSpawnPiece(std::string_view id, std::string_view name) : BoosterType(id, name, 0.1f) {}
    virtual std::string_view PieceId(IGameBoard& board) const = 0;
};

class BoosterSpawnBomb final : public BoosterSpawnPiece {
public:
    BoosterSpawnBomb() : BoosterSpawnPiece("BoosterBomb", "Place Bomb") {}
    std::string_view PieceId(IGameBoard&) const override { return "b"; }
};

class BoosterSpawnMagic final : public BoosterSpawnPiece {
public:
    BoosterSpawnMagic() : BoosterSpawnPiece("BoosterMagic", "Place Magic") {}
    std::string_view PieceId(IGameBoard&) const override { return "m"; }
};

class BoosterSpawnRocket final : public BoosterSpawnPiece {
public:
    BoosterSpawnRocket() : BoosterSpawnPiece("BoosterRocket", "Place Rocket") {}
    // Random, but always the same on one board.
    std::string_view PieceId(IGameBoard& board) const override;
};

class BoosterSpawnSeeker final : public BoosterSpawnPiece {
public:
    BoosterSpawnSeeker() : BoosterSpawnPiece("BoosterSeeker", "Place Seeker") {}
    std::string_view PieceId(IGameBoard&) const override { return "s"; }
};

// ---------------------------------------------------------------- moves
// For developers. Only the displayed names are right: the ids and the classes say the opposite. The
// ids can't be changed, because recordings contain them.
class BoosterMovesAdd final : public BoosterType {
public:
    BoosterMovesAdd() : BoosterType("Addmove", "Moves -", 0) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};

class BoosterMovesMinus final : public BoosterType {
public:
    BoosterMovesMinus() : BoosterType("RemoveMove", "Moves +", 0) {}
    BoosterRun RunAt(IGameBoard& board, Coord at) const override;
};
