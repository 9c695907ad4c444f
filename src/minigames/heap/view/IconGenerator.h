// Draws things once, as the goals show them: out of the same shapes that lie on the heap.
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
    // There is one for each kind.
    std::shared_ptr<const Texture> GenerateIcon(std::string_view kind);

private:
    Node& AddPiece(const PieceKind& kind);

    Ref<Camera> camera_;
    Ref<Node> pieceLocation_;
    TemplatePath piece_;
    int iconSize_ = 576;          // four times as large as it is seen
    float pieceSize_ = 2.1f;      // of its larger side; the camera sees more
    float outlineWidth_ = 0.02f;  // of the picture
    Colour outlineColour_;
    std::map<std::string, std::shared_ptr<Target>, std::less<>> icons_;
};
}  // namespace heap
