// Items on their way from where they were granted to where they are counted. A new kind has data
// and an effect on the top node of its template; how it moves says the logic of the effect, see
// engine/motion/animation_logic.h. The logic also calls effectEnded and takes the effect away.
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
    // A new one, in front of all that is on the same canvas as its start. Null if that has gone.
    virtual TransactionEffectBase* Instantiate() const = 0;
};

template <class T> class TransactionEffect : public TransactionEffectBase {
public:
    T data;
};

Node* CopyInFront(const TemplatePath& path, const Ref<Node>& start);
void CheckTransactionEffect(const TransactionEffectBase* found, const TemplatePath& path);

template <class T> struct TransactionEffectData : ITransactionEffectData {
    TemplatePath effect;

    TransactionEffectBase* Instantiate() const override {
        const Node* const copy = CopyInFront(effect, spawnLocation);
        if (!copy) return nullptr;
        auto* const made = copy->Find<TransactionEffect<T>>();
        CheckTransactionEffect(made, effect);
        made->data = static_cast<const T&>(*this);
        return made;
    }
};
