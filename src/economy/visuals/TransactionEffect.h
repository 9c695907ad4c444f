// Items that fly from the place where they were granted to their counter. For a new kind, write a
// data class, and put its effect on the top node of a template. The effect's logic moves it, calls
// effectEnded and removes it: see engine/motion/animation_logic.h.
#pragma once
#include "engine/motion/scene_object_animation.h"
#include "engine/node/template_path.h"

#include <functional>

class TransactionEffectBase : public SceneObjectAnimation {};

struct ITransactionEffectData {
    float delay = 0;                                   // seconds after the start of its batch
    std::function<void()> effectStarted, effectEnded;  // may be empty
    Ref<Node> spawnLocation, targetLocation;

    virtual ~ITransactionEffectData() = default;
    // Creates the effect in front of everything on the canvas of its start. Null if there is no
    // start, or if it isn't on a canvas.
    virtual TransactionEffectBase* Instantiate() const = 0;
};

template <class T> class TransactionEffect : public TransactionEffectBase {
public:
    T data;
};

Node* CopyToTopCanvas(const TemplatePath& path, const Ref<Node>& start);
void CheckTransactionEffect(const TransactionEffectBase* found, const TemplatePath& path);

template <class T> struct TransactionEffectData : ITransactionEffectData {
    TemplatePath effect;

    TransactionEffectBase* Instantiate() const override {
        const Node* const copy = CopyToTopCanvas(effect, spawnLocation);
        if (!copy) return nullptr;
        auto* const made = copy->Find<TransactionEffect<T>>();
        CheckTransactionEffect(made, effect);
        made->data = static_cast<const T&>(*this);
        return made;
    }
};
