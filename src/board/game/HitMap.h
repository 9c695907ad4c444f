// Records what power pieces and boosters hit on a board, in which order and how often.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/model/PerCell.h"

class IGameBoard;

class HitMap {
public:
    explicit HitMap(IGameBoard& board);  // starts from scratch with each move

    // Such as "dcbabc.": a marks the cells that were hit first, b the ones that were hit next, and
    // so on. The top row comes first, as in pictures.
    std::string Order() const;
    std::string CountsAsText() const;                         // such as "1112111."; + from 10 on
    const std::vector<int>& Ticks() const { return ticks_; }  // the tick of each letter

private:
    struct Hits {
        int count = 0, letterIndex = 0;
    };

    void Clear();
    void CountHit(const CellAttackInfo& attack);
    template <class Sign> std::string Rows(Sign sign) const;

    IGameBoard& board_;
    PerCell<Hits> hits_;
    std::vector<int> ticks_;
    int lastScope_ = 0;
    Coord lastCoord_;
    bool isCombo_ = false;
    std::vector<Connection> connections_;
};
