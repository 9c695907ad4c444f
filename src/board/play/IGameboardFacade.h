// The board of one level, as the rest of the game sees it. It's running when you get it.
#pragma once
#include "board/goals/IGoalsTracker.h"
#include "board/goals/ILevelAttempt.h"
#include "board/model/Coord.h"
#include "board/systems/IGameBoard.h"
#include "foundation/values/vector.h"

struct IBoardInput;
struct IBoosterUtility;
struct IPowerPieceUtility;
struct ITutorialVisuals;
struct IVisualGameboardFacade;
struct TutorialDefinition;

struct CollectedPieceInfo {
    std::string id;
    MatchColors colors;
    Coord collectCoord;
};

struct PieceInfoDTO {
    std::string id;  // empty if there is no piece
    MatchColors color;
};

struct IGameboardFacade {
    virtual ~IGameboardFacade() = default;

    // ---------------------------------------------------------------- play
    virtual IBoardInput& BoardInput() = 0;
    virtual ILevelAttempt& LevelAttempt() = 0;
    virtual BoardState GetState() const = 0;
    virtual bool IsBoardStable() const = 0;
    virtual bool IsBoardUnboxed() const = 0;
    virtual int GetMovesLeft() const = 0;
    virtual void AddMoves(int addMoves) = 0;
    virtual std::vector<IGoalData*> GetGoalsLeft() const = 0;
    virtual IPowerPieceUtility* PowerPieceUtility() = 0;  // null if the board has no such system

    // These only notify listeners. The board keeps ticking.
    virtual void Pause() = 0;
    virtual void Unpause() = 0;

    // The caller must run this until the tutorial has ended. The tutorial advances in the board's
    // ticks.
    virtual Routine PlayTutorial(const TutorialDefinition* definition,
                                 ITutorialVisuals& visuals) = 0;
    virtual bool IsPlayingTutorial() const = 0;

    // True if the board is waiting for the player to make a move, to choose a cell for a booster,
    // or to do what the tutorial asks for.
    virtual bool AwaitsPlayer() const = 0;

    // ---------------------------------------------------------------- information
    virtual int Seed() const = 0;
    virtual std::unique_ptr<IRandom> Random() const = 0;  // each one gives the same numbers
    virtual Vector2 GetLevelVisualSize() const = 0;       // what a camera must show, in cells
    virtual std::string ConvertPieceIdToReadableName(std::string_view pieceId) const = 0;
    virtual PieceInfoDTO GetPieceInfoAt(Coord coord) const = 0;
    template <class T> T* GetSystem() const { return Board().template GetSystem<T>(); }

    // ---------------------------------------------------------------- view
    virtual IVisualGameboardFacade& InitializeVisuals() = 0;
    virtual IVisualGameboardFacade* Visuals() = 0;  // null before InitializeVisuals
    virtual IBoosterUtility* BoosterUtility() = 0;  // null before InitializeVisuals

    virtual void OnDestroy() = 0;  // ends the board and its recording; then destroy the facade

    Event<int> MovesChanged;  // the moves that are left
    Event<const CollectedPieceInfo&> PieceCollected;

protected:
    virtual const IGameBoard& Board() const = 0;
};
