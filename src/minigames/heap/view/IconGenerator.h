// Draws things once, as the goals show them: out of the same shapes that lie on the heap.
#pragma once
#include "engine/node/template_path.h"

#include <map>
#include <memory>
#include <string>

class Camera;
class Target;
class Texture;

namespace heap {
class IconGenerator final : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    // There is one for each kind.
    std::shared_ptr<const Texture> GenerateIcon(std::string_view kind);

private:
    Ref<Camera> camera_;
    Ref<Node> pieceLocation_;
    TemplatePath piece_;
    int iconSize_ = 256;
    float pieceSize_ = 2.1f;  // of its larger side; the camera sees more
    std::map<std::string, std::shared_ptr<Target>, std::less<>> icons_;
};
}  // namespace heap
