// Cloth that covers its element bit by bit, on screens of any size. Clips animate "part".
#pragma once
#include "engine/canvas/graphic.h"
#include "foundation/records/members.h"

#include <vector>

struct Picture;

class Curtain : public Graphic {
public:
    void Members(MemberList& m) override;

    float part = 1;  // 0: nothing is covered, 1: everything is, 2: nothing again

protected:
    float ArrivalProgress() const;  // from 0 to 1
    float DepartureProgress() const;
    // The progress of one of many pieces that start one after another: late is 0 for the first
    // piece, and 1 for the last one.
    float DelayProgress(float progress, float late) const;

    float spread_ = 0;  // how long the last piece waits, divided by how long it moves
};

NAMED_ENUM(CurtainDirection, Up, Right, Down, Left)
NAMED_ENUM(CurtainOrder, Together, OneByOne, MiddleFirst)

// Strips that are drawn across the element. The pictures are made for CurtainDirection::Up.
class StripCurtain : public Curtain {
public:
    void Members(MemberList& m) override;

protected:
    void DrawContent(DrawList& list) override;

private:
    struct Strip;
    float StartDelay(int number, int count) const;
    void DrawStrip(DrawList& list, const Strip& strip) const;
    void DrawLeader(DrawList& list, const Strip& middle) const;
    void DrawCloth(DrawList& list, const Strip& strip, float from, float to) const;
    void DrawEdge(DrawList& list, const std::vector<const Picture*>& pictures, const Strip& strip,
                  float place) const;

    CurtainDirection direction_ = CurtainDirection::Up;
    CurtainOrder order_ = CurtainOrder::Together;
    float width_ = 0;                                   // approximate; 0: only one strip
    std::vector<const Picture*> cloth_, front_, back_;  // the strips take them in turn
    const Picture* leader_ = nullptr;                   // in front of the middle strip
    bool pulled_ = false;                               // the cloth moves with its front edge
};

// Pieces that grow until there are no gaps between them.
class PieceCurtain : public Curtain {
public:
    void Members(MemberList& m) override;

protected:
    void DrawContent(DrawList& list) override;

private:
    std::vector<const Picture*> pieces_;
    Vector2 step_{200, 200};    // from one piece to the next
    bool staggered_ = false;    // shift every second row by half a step
    Vector2 from_{0.5f, 0.5f};  // where it begins: from the lower left corner, 0 to 1
    float size_ = 1,            // scale of a piece when everything is covered
        turn_ = 0,              // angle of a piece when everything is covered, in degrees
        spin_ = 0;              // how far it turns while it grows, in degrees
};

// Two wings with hinges at the sides. They open towards the player.
class ShutterCurtain : public Curtain {
public:
    void Members(MemberList& m) override;

protected:
    void DrawContent(DrawList& list) override;

private:
    void DrawWing(DrawList& list, const Rect& area, float side, float open) const;
    // Pictures of the left wing, as wide as the whole wing.
    const Picture *slat_ = nullptr, *rail_ = nullptr;
};

// Keeps its node this many screens to the right and up, for curtains that consist of nodes.
class ScreensAway : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

private:
    float right_ = 0, up_ = 0;
};
