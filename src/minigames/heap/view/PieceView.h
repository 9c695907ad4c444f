// A thing of the heap as it is seen: between its last two steps, with a soft spot below it.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/values/colour.h"
#include "minigames/heap/TripleMatchPiece.h"

class Model;
class Sprite;

namespace heap {
class PieceView final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override {
        if (piece_) Pose();
    }

    void Show(const TripleMatchPiece& piece);  // outlives this one
    // Looks like this kind. With a colour all of it has that one.
    void Wear(std::string_view kind, std::optional<Colour> colour = {});
    Node& Body() const { return *body_; }

private:
    void Pose();

    Ref<Node> body_;
    Ref<Model> model_;
    Ref<Sprite> spot_;
    const TripleMatchPiece* piece_ = nullptr;
};
}  // namespace heap
