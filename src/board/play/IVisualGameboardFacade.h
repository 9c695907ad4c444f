// The view of a level's board. Also converts between cells and screen positions.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"
#include "foundation/values/rect.h"

#include <memory>
#include <string_view>

class Camera;
class GameBoard;
class Node;
class Piece;
class VisualGoalPiece;
class VisualPiece;
struct ICollectGoalPanel;
struct ILevelAttempt;

struct FitAreaParameters {
    int minColumns = 0, minRows = 0, maxColumns = 0, maxRows = 0;
};

struct IVisualGameboardFacade {
    virtual ~IVisualGameboardFacade() = default;

    virtual Node* VisualBoard() = 0;
    virtual bool AreGoalsAnimating() const = 0;  // true while pieces fly into the goal panel
    // True while something is going on that the player should see to its end: moves on the board,
    // flights, effects, panels that are still counting.
    virtual bool IsAnythingPlaying() const = 0;

    // Call this if the pointer is pressed and nothing in front of the board takes the press.
    virtual void Press() = 0;

    // These close and open the board's input. The board keeps ticking.
    virtual void Pause() = 0;
    virtual void Unpause() = 0;

    virtual void SetBoardCamera(Camera& camera) = 0;
    // Centres the board, or its active region, on this point. Later regions are centred there too.
    // The point is in the coordinates of the board's parent node.
    virtual void CentreView(Vector2 middle) = 0;
    virtual void InjectCollectGoalPanel(ICollectGoalPanel& panel) = 0;  // where pieces fly to
    virtual VisualPiece* CreateVisualPieceInstance(std::string_view pieceId) = 0;
    virtual VisualGoalPiece* CreateVisualGoalPiece(std::string_view iconId) = 0;
    virtual Vector3 GetVisualPieceWorldPosition(const Piece& piece) const = 0;
    virtual Vector2 VisualTileOffset() const = 0;
    virtual void InsertIntoArea(Node& parentArea, Vector2 areaSize,
                                const FitAreaParameters& parameters) = 0;

    Event<> OnPause, OnUnpause;
    Event<Piece&, VisualPiece&> VisualPieceCreated;
};

struct IGameBoardInputMapping {
    virtual ~IGameBoardInputMapping() = default;
    virtual Coord InputToCoord() const = 0;  // the cell under the pointer
    virtual Vector2 CoordToScreenPoint(Coord coord) const = 0;
    virtual Vector2 CoordToViewportPoint(Coord coord) const = 0;
    virtual Vector3 CoordToWorldPos(Coord coord) const = 0;
    virtual Coord ScreenPosToCoord(Vector2 screenPos) const = 0;

    // These are raised even while the board takes no moves.
    Event<Coord> Tapped;     // released over this cell, after a press on the board
    Event<> PressedOutside;  // something else took the press
};

// The rules aren't linked with any view, so the program registers this factory for them.
struct IVisualGameboardFacadeFactory {
    virtual ~IVisualGameboardFacadeFactory() = default;
    virtual std::unique_ptr<IVisualGameboardFacade> Create(GameBoard& gameBoard,
                                                           ILevelAttempt& levelAttempt) = 0;
};
