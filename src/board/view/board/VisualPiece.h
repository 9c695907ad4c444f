// The view of a piece. It follows the piece's events and states, and the rules don't depend on it.
// It only sets the position; the visual components next to it do everything else.
#pragma once
#include "TickInterpolator.h"
#include "board/model/Coord.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

#include <optional>

class Piece;
class VisualBoard;
class VisualPiece;

class VisualComponent : public Component {
public:
    void VisualPieceCreated(::VisualPiece& piece);
    bool HasPiece() const { return visualPiece_; }  // false if the view was created without a piece
    ::VisualPiece& GetVisualPiece() const { return *visualPiece_; }
    VisualBoard& GetVisualBoard() const;
    Piece& GetPiece() const;

    virtual void OnInitialized() = 0;
    virtual void UpdateVisuals() {}  // called after each tick of the board
    virtual void Exit() {}           // called when the piece has left the board

private:
    ::VisualPiece* visualPiece_ = nullptr;
};

// For pieces that vanish in a special way. DoDestroy must also destroy the node.
struct IVisualPieceDestructionHandler {
    virtual ~IVisualPieceDestructionHandler() = default;
    virtual void DoDestroy() = 0;
};

class VisualPiece : public Component {
public:
    Event<> StartedFalling, Landed;

    void Created(Piece& piece, VisualBoard& visualBoard);
    void UpdateVisuals();
    void InterpolatePosition();  // moves it to its place in this frame
    void Exit();

    // Call this for a new piece that should fall in from above its cell. If it neither falls nor
    // waits to fall in, it stays where it is.
    void EnterFromAbove();

    // Call this after the piece was put onto another cell. Shows it there at once, and returns how
    // far away it was. Does nothing if the piece is already moving.
    Vector2 JumpToCell();

    Piece& GetPiece() const { return *piece_; }
    VisualBoard& GetVisualBoard() const { return *visualBoard_; }

private:
    Vector3 LogicalPosition() const;
    float HeightAboveEntry();
    void BusyStateChanged();
    void SetupMovementAnimations();
    template <class Call> void ForEachComponent(Call call);

    Piece* piece_ = nullptr;
    VisualBoard* visualBoard_ = nullptr;
    bool isFalling_ = false, waitsAbove_ = false;
    std::optional<Coord> entry_;  // the first cell, while the piece still enters it from above
    Vector3 previousPosition_, currentPosition_;  // after the last two ticks
    Connection busyChanged_, stopped_;
};

// Shows one kind of busy state, with a routine that runs a step in each frame.
template <class T> class VisualBusyState : public VisualComponent {
public:
    void OnInitialized() override;
    void UpdateVisuals() override { interpolator_.Tick(); }
    void OnUpdate() override { fiber_.Step(); }

protected:
    virtual Routine VisualizeBusyState(std::shared_ptr<T> state) = 0;

    // A number or position of the state, interpolated for this frame.
    template <class Number> Number Interpolate(Number& number) { return interpolator_(number); }

private:
    Connection changed_;
    std::shared_ptr<T> state_;  // keeps the interpolated numbers alive
    TickInterpolator interpolator_;
    Fiber fiber_{FiberBucket::Manual};
};

// ---------------------------------------------------------------- movements that all pieces share
class VisualLandingHandler : public VisualComponent {
public:
    virtual bool OverridesDefaultAnimations() const = 0;
};

struct VisualMovementSettings : Component {
    void Members(MemberList& m) override;
    Curve mergePiecesCurve, spawnDropCurve, landingSquashCurve, landingBounceCurve;
    // The VisualLandingHandler class for pieces without a landing animation of their own.
    std::string defaultLandAnimator;
};

// Squashes a piece that lands, and makes it bounce. Without a bounce pivot, it adds one and moves
// all parts of the piece to it. Without a squash pivot, the bounce pivot is used for both.
class VisualLandingUsingTransform : public VisualLandingHandler {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void UpdateVisuals() override;
    void OnUpdate() override;
    bool OverridesDefaultAnimations() const override { return true; }

private:
    Routine Land();

    Ref<Node> squashPivot_, bouncePivot_;
    float squash_ = 0, bounce_ = 0;
    bool isAtRest_ = true;
    TickInterpolator interpolator_;
    Connection landed_;
    Fiber fiber_{FiberBucket::Manual};
};
