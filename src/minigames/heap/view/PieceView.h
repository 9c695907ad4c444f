// Shows a thing of the heap, with its pose between the last two steps and a soft shadow below it.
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

    void Show(const TripleMatchPiece& piece);  // the piece must outlive this view
    // Makes it look like this kind. If there is a colour, all of it has that colour.
    void SetKind(std::string_view kind, std::optional<Colour> colour = {});
    Node& Body() const { return *body_; }

private:
    void Pose();

    Ref<Node> body_;
    Ref<Model> model_;
    Ref<Sprite> shadow_;
    const TripleMatchPiece* piece_ = nullptr;
};
}  // namespace heap
