#include "graphic.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

void Graphic::Members(MemberList& m) {
    m("colour", colour);
    m("touch", touch, "Keeps touches from what lies behind");
}

Rect Graphic::Area() const { return Owner().GetRectangle().Local(); }

void Graphic::Draw(DrawList& list) {
    std::vector<IMeshModifier*> modifiers;
    for (const auto& component : Owner().Components())
        if (component->Running())
            if (auto* const modifier = As<IMeshModifier>(*component)) modifiers.push_back(modifier);
    if (modifiers.empty()) return DrawPlain(list);

    list.StartAside();
    DrawPlain(list);
    for (DrawList::Aside& piece : list.TakeAside()) {
        for (IMeshModifier* const modifier : modifiers) modifier->Modify(piece.corners);
        list.Quads(piece.corners, piece.texture);
    }
}
