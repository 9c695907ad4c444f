#include "groups.h"

#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

void CanvasGroup::Members(MemberList& m) {
    m("alpha", alpha);
    m("touch", touch);
    m("asOnePicture", asOnePicture);
    m("ignoresTapping", ignoresTapping,
      "Ignores presses for a second if the player keeps tapping in the same place");
}

void CanvasGroup::ApplyTo(DrawScope& scope) {
    if (asOnePicture && alpha < 1)
        scope.FadeAsOnePicture(alpha);
    else
        scope.alpha *= alpha;
}

void Clip::Members(MemberList& m) { m("margins", margins, "How much is cut off at the sides"); }

Rect Clip::Area() const {
    const Rect whole = Owner().GetRectangle().Local();
    return {whole.x + margins.left, whole.y + margins.bottom,
            whole.width - margins.left - margins.right,
            whole.height - margins.top - margins.bottom};
}

void Clip::ApplyTo(DrawScope& scope) { scope.ClipBelow(Area()); }

void Mask::Members(MemberList& m) { m("picture", picture); }

void Mask::ApplyTo(DrawScope& scope) {
    if (picture) scope.MaskBelow(Owner().GetRectangle().Local(), *this);
}

void Mask::Draw(DrawList& list) { DrawPicture(list, *picture, Owner().GetRectangle().Local()); }
