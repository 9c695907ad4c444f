/*
 * Holds the booster state of one board: the exclusive booster, the boosters that are free, and the
 * number of routines in progress. The queries only read this state, while the setters change it
 * and then raise an event so that listeners can ask again.
 */
#pragma once
#include "IBoosterSystem.h"
#include "board/systems/ISystem.h"

#include <set>

class BoosterSystem final : public ISystem, public IBoosterSystem {
public:
    explicit BoosterSystem(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    const IBoardBooster* TryGetBooster(std::string_view boosterId) const override;
    void TriggerBooster(std::string_view boosterId, Coord target) override;
    bool IsAnyBoosterLogicRunning() const override { return boosterLogicsRunning_ > 0; }

    void SetExclusiveBooster(std::string boosterId) override;
    bool IsBoosterAllowed(std::string_view boosterId) const override {
        return exclusiveBooster_.empty() || exclusiveBooster_ == boosterId;
    }
    void MakeBoosterFree(const std::string& boosterId, bool isFree) override;
    bool IsBoosterFree(std::string_view boosterId) const override {
        return freeBoosters_.contains(boosterId);
    }

private:
    IGameBoard& gameBoard_;
    // The transparent std::less<> lets contains() take a string_view without building a string.
    std::set<std::string, std::less<>> freeBoosters_;
    std::string exclusiveBooster_;  // the only booster that is allowed; if empty, all are
    // Running routines change this through a pointer, so this object must outlive them.
    int boosterLogicsRunning_ = 0;
};
