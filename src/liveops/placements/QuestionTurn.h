// The game's own questions, such as whether it may ring: one on each return to the main screen,
// however many are due. Whoever asks looks first, and takes the turn:
//
//   if (!questions_.IsFree() || !IsDue()) co_return;
//   questions_.Take();
//
// Runs for commands are asked nothing by itself: there "Placement.Run" brings a question.
#pragma once

class QuestionTurn {
public:
    static inline bool comeByThemselves = true;

    bool IsFree() const { return isFree_; }
    void Take() { isFree_ = false; }

    void ReturnBegins() { isFree_ = comeByThemselves; }
    void SomebodyWantsOne() { isFree_ = true; }

private:
    bool isFree_ = false;
};
