// Input events for toolkit nodes. All components with IUIInputHandler on the node get them, even
// disabled ones: check Running() if that matters.
#pragma once
#include "IToolkitViews.h"
#include "engine/input/input.h"
#include "engine/node/guard.h"
#include "engine/node/node.h"

struct IUIInputHandler {
    virtual ~IUIInputHandler() = default;
    virtual void OnPress(bool /*isDown*/) {}
    virtual void OnReleaseAtPos(Vector2 /*onScreen*/) {}
    virtual void OnClick() {}
    virtual void OnDoubleClick() {}
    virtual void OnDrag(Vector2 /*moved*/) {}     // in pixels, since the last frame
    virtual void OnDrop(const Node& /*what*/) {}  // pressed elsewhere, released here
    virtual void OnHover(bool /*isOver*/) {}
    virtual void OnSelect(bool /*isSelected*/) {}
    virtual void OnInput(std::string_view /*typed*/) {}
    virtual void OnScroll(float /*steps*/) {}
    virtual void OnKey(Key) {}
    virtual void OnTooltip(bool /*isShown*/) {}
};

class UIMessages {
public:
    static inline bool arePrinted = false;  // prints a line for each message to a node

    template <class... Values> static void Send(const Ref<Node>& to, const char* message,
                                                void (IUIInputHandler::*handler)(Values...),
                                                std::type_identity_t<Values>... values) {
        if (!to) return;
        if (arePrinted) Print(*to, message, TextOf(values...));
        CallHandlers<IUIInputHandler>(*to, message,
                                      [&](IUIInputHandler& one) { (one.*handler)(values...); });
    }

    // Sends an event to all active nodes of a view.
    static void Broadcast(Node& view, const char* message, void (IUIViewListener::*handler)());

    static void Print(const Node& node, std::string_view message, const std::string& value);

private:
    // Loops by index, because handlers may change the node and its components.
    template <class Handler, class Call>
    static bool CallHandlers(const Node& node, const char* message, Call call) {
        bool isHeard = false;
        for (std::size_t i = 0; i < node.Components().size(); ++i) {
            Component& component = *node.Components()[i];
            Handler* const one = component.IsDestroyed() ? nullptr : As<Handler>(component);
            if (!one) continue;
            isHeard = true;
            Guard(message, component, [&] { call(*one); });
        }
        return isHeard;
    }

    static std::string TextOf() { return {}; }
    static std::string TextOf(bool truth) { return truth ? "true" : "false"; }
    static std::string TextOf(float number);
    static std::string TextOf(Vector2 place);
    static std::string TextOf(std::string_view text) { return std::string(text); }
    static std::string TextOf(Key key);
    static std::string TextOf(const Node& node) { return node.name; }
};
