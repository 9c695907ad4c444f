// On each return to the main screen, the game asks at most one question, for example whether the
// player likes the game. Before you ask one, check whether it's due, and take the turn:
//
//   if (!questionTurn_.IsFree() || !IsDue()) co_return;
//   questionTurn_.Take();
//
// In runs with commands or for a picture, no question opens by itself. Use the command
// "Placement.Run" there.
#pragma once

class QuestionTurn {
public:
    static inline bool areAutomatic = true;

    bool IsFree() const { return isFree_; }
    void Take() { isFree_ = false; }

    void OnReturnStarted() { isFree_ = areAutomatic; }
    void RequestQuestion() { isFree_ = true; }

private:
    bool isFree_ = false;
};
