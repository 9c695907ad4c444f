// The properties of components that an Instantiator can set on its copy of a template. They are
// separate from Members because a property without a value is reset to its default.
//
//   void DialogFrame::Properties(PropertyList& p) {
//       p("Title", title_, Mark::SourceText);
//       p("HasCloseButton", hasCloseButton_, {}, true);
//       p("CloseReceiver", closeReceiver_);
//   }
#pragma once
#include "engine/node/node.h"
#include "foundation/records/json.h"
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <functional>

// An action of the receiver's components, by name, as in "Close".
struct MethodReference {
    Ref<Node> receiver;
    std::string message;

    bool operator==(const MethodReference& other) const {
        return receiver.Target() == other.receiver.Target() && message == other.message;
    }
};

class PropertyList {
public:
    using FindReference = std::function<Node*(std::string_view name)>;
    using Localize = std::string (*)(std::string_view sourceText);

    // Error messages about wrong values start with the place, such as the path of the copy's node.
    PropertyList(const Json& values, FindReference findReference, Localize localize,
                 std::string place)
        : values_(values),
          findReference_(std::move(findReference)),
          localize_(localize),
          place_(std::move(place)) {}

    template <class T> void operator()(std::string_view name, T& property,
                                       const MemberNote& note = noNote,
                                       const std::type_identity_t<T>& initial = {}) {
        if (!Read(name, &property, memberType<T>, note)) property = initial;
    }
    template <class T> void operator()(std::string_view name, Ref<T>& property) {
        Node* const node = findReference_(name);
        if constexpr (std::is_same_v<T, Node>)
            property = node;
        else
            property = node ? FindComponent<T>(*node) : nullptr;
    }
    void operator()(std::string_view name, MethodReference& property,
                    std::string_view message = {});

private:
    // Looks for the component on the node itself, then on the copy that its instantiator makes.
    template <class T> static T* FindComponent(Node& node) {
        if (T* const found = node.Find<T>()) return found;
        Node* const copy = FindInstance(node);
        return copy ? copy->Find<T>() : nullptr;
    }
    static Node* FindInstance(Node& node);

    // Returns false if the property should get its default, because it has no value or an invalid
    // enum value.
    bool Read(std::string_view name, void* property, const MemberType& type,
              const MemberNote& note);

    const Json& values_;
    FindReference findReference_;
    Localize localize_;
    std::string place_;
};

struct IHasProperties {
    virtual ~IHasProperties() = default;
    virtual void Properties(PropertyList& p) = 0;
    virtual void OnPropertiesSet() {}  // called when all properties of the node are set
};
