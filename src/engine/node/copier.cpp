#include "component_classes.h"
#include "engine/files/archive.h"
#include "foundation/records/json_text.h"
#include "guard.h"
#include "node.h"
#include "rectangle.h"
#include "template_builder.h"

// Copies a tree in three steps: all objects, then their members, then OnMembersRead is called.
// During the first two, each original has a pointer to its copy, so that references inside the tree
// can lead to the copy.
class Copier {
public:
    ~Copier() { ForgetCopies(); }

    std::unique_ptr<Node> Copy(const Node& original) {
        archive_ = ArchiveOf(original);
        auto top = Make(original);
        MemberCopier members;
        for (const auto& [from, to] : components_) members.Copy(componentMembers, from, to);
        ForgetCopies();
        for (const auto& [from, to] : components_)
            Guard("OnMembersRead", *to, [to] { to->OnMembersRead(); });
        return top;
    }

    static Object* CopyOf(const Object* original) { return original ? original->copy_ : nullptr; }

private:
    // The archive that the original is from. Copies keep it open, except those made while it is
    // being read, because they become a part of it.
    static std::shared_ptr<const Archive> ArchiveOf(const Node& original) {
        if (ArchiveReadScope::IsReading()) return nullptr;
        const Node* top = &original;
        while (top->parent_) top = top->parent_;
        return top->template_ ? top->template_->archive.lock() : nullptr;
    }

    std::unique_ptr<Node> Make(const Node& from) {
        auto node = std::make_unique<Node>(from.name);
        SetCopy(from, *node);
        node->layer = from.layer;
        node->position = from.position;
        node->rotation = from.rotation;
        node->scale = from.scale;
        node->activeSelf_ = from.activeSelf_;
        node->template_ = from.template_;
        node->archive_ = from.archive_ ? from.archive_ : archive_;
        if (from.rectangle_) node->AddRectangle().Write(from.rectangle_->GetPlacement());
        for (const auto& component : from.components_)
            if (!component->IsDestroyed()) {
                Component& copy = node->Attach(*component->class_);
                SetCopy(*component, copy);
                components_.push_back({component.get(), &copy});
            }
        for (const auto& child : from.children_)
            if (!child->IsDestroyed()) {
                auto copy = Make(*child);
                copy->parent_ = node.get();
                node->children_.push_back(std::move(copy));
            }
        return node;
    }

    void SetCopy(const Object& original, Object& copy) {
        auto& known = const_cast<Object&>(original);
        known.copy_ = &copy;
        originals_.push_back(&known);
    }

    void ForgetCopies() {
        for (Object* const original : originals_) original->copy_ = nullptr;
        originals_.clear();
    }

    struct Pair {
        Component *from, *to;
    };
    std::vector<Pair> components_;
    std::vector<Object*> originals_;
    std::shared_ptr<const Archive> archive_;
};

std::unique_ptr<Node> Node::Copy() const { return Copier().Copy(*this); }

Object* References::CopyOf(const Object* target) { return Copier::CopyOf(target); }
