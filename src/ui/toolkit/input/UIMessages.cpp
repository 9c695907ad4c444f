/*
 * Turns message values into text for the printed trace and passes view events to the listeners
 * below a view, through the same handler loop that Send uses.
 */
#include "UIMessages.h"

#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

std::string UIMessages::TextOf(float number) { return Format("{0}", number); }
std::string UIMessages::TextOf(Vector2 place) { return ToText(place); }
std::string UIMessages::TextOf(Key key) { return std::string(NameOfChoice(key)); }

void UIMessages::Print(const Node& node, std::string_view message, const std::string& value) {
    PrintLine(Format("{0} {1}{2}{3}", node.name, message, value.empty() ? "" : " ", value));
}

void UIMessages::Broadcast(Node& view, const char* message, void (IUIViewListener::*handler)()) {
    // Collects the nodes before calling a handler, because handlers may change the tree;
    // references that have become empty meanwhile are skipped below.
    std::vector<Ref<Node>> nodes;
    for (auto* const one : view.FindAllBelow<IUIViewListener>()) {
        const Ref<Node> node = dynamic_cast<Component&>(*one).Owner();
        // CallHandlers reaches all listeners on a node, so a repeated node would hear the event
        // twice.
        if (nodes.empty() || nodes.back() != node) nodes.push_back(node);
    }
    for (const Ref<Node>& node : nodes) {
        if (!node) continue;
        if (arePrinted) Print(*node, message, "");
        CallHandlers<IUIViewListener>(*node, message,
                                      [&](IUIViewListener& one) { (one.*handler)(); });
    }
}
