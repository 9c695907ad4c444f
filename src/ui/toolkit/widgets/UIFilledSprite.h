// Shows a part of a sprite: cut off at one side, or revealed in a circular sweep. A full circle
// starts at the top and goes anticlockwise, or clockwise if inverted.
#pragma once
#include "UISprite.h"

#include <array>

NAMED_ENUM(UIFillDirection, Horizontal, Vertical, Radial90, Radial180, Radial360)

class UIFilledSprite : public UISprite {
public:
    using FillDirection = UIFillDirection;

    void Members(MemberList& m) override;
    void OnMembersRead() override;

    FillDirection GetFillDirection() const { return fillDirection_; }
    void SetFillDirection(FillDirection direction) { Change(fillDirection_, direction); }
    float FillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount);  // from 0 to 1
    bool Invert() const { return invert_; }
    void SetInvert(bool invert) { Change(invert_, invert); }

    // The corners of a quad. The sweep turns around the third one; the first one is opposite.
    using Points = std::array<Vector2, 4>;
    // Returns false if nothing is visible.
    static bool AdjustRadial(Points& xy, Points& uv, float fill, bool invert);
    static void Rotate(Points& points, int offset);

protected:
    void OnFill(MeshData& data) override;

private:
    void FillHalves(MeshData& data, const Points& xy, const Points& uv) const;
    void FillQuarters(MeshData& data, const Points& xy, const Points& uv) const;
    void AddPart(MeshData& data, const Points& xy, const Points& uv, Points part, float fill,
                 bool isEven) const;
    void AddVertex(MeshData& data, Vector2 place, Vector2 uv) const;

    FillDirection fillDirection_ = FillDirection::Radial360;
    float fillAmount_ = 1;
    bool invert_ = false;
};
