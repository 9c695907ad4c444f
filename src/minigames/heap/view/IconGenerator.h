// Draws the icons of goals, from the same shapes that are on the heap.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/values/colour.h"

#include <map>
#include <memory>
#include <string>

class Camera;
class Target;
class Texture;

namespace heap {
struct PieceKind;

class IconGenerator final : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    // Draws each kind only once.
    std::shared_ptr<const Texture> GenerateIcon(std::string_view kind);

private:
    Node& AddPiece(const PieceKind& kind);

    Ref<Camera> camera_;
    Ref<Node> pieceLocation_;
    TemplatePath piece_;
    int iconSize_ = 576;          // pixels; about four times its size on a canvas
    float pieceSize_ = 2.1f;      // length of its longer side; the camera sees a little more
    float outlineWidth_ = 0.02f;  // fraction of the picture's size
    Colour outlineColour_;
    std::map<std::string, std::shared_ptr<Target>, std::less<>> icons_;
};
}  // namespace heap
