// Makes the original of a template from its text.
#pragma once
#include "foundation/records/json_text.h"
#include "node.h"

#include <map>

class Archive;
class Templates;
struct Placement;

// Something that users of a template can set: "Label/Text.text" is a member of the component Text
// on the node Label.
struct TemplateOffer {
    std::string node;  // path from the top node
    const ComponentClass* component;
    std::string member;
};

struct TemplateFile {
    std::string path;
    std::weak_ptr<const Archive> archive;  // the archive that it is from
    bool exists = false;
    std::unique_ptr<Node> original;
    std::map<std::string, TemplateOffer, std::less<>> offers;
    std::string inside;  // the node to which users of the template add children; empty: the top one
    std::vector<std::string> errors;
    std::vector<const TemplateFile*> builtOn;
    bool isValid = false;  // neither it nor any template that it is built on has errors

    const TemplateOffer* FindOffer(std::string_view name) const {
        const auto found = offers.find(name);
        return found == offers.end() ? nullptr : &found->second;
    }
};

// The component that an offer refers to, in a copy of the template.
Component* FindOffered(const TemplateOffer& offer, Node& copy);

struct FoundMember {
    void* member = nullptr;
    const MemberType* type = nullptr;
};
FoundMember FindMember(Component& component, std::string_view name);

// Calls OnMembersRead once for each component, even if it is in the list several times.
void NotifyMembersRead(std::vector<Component*> components);

// Returns the errors, with their lines.
std::vector<std::string> ReadPlacement(JsonText::Entry text, Placement& placement);

class TemplateBuilder {
public:
    TemplateBuilder(Templates& templates, TemplateFile& file)
        : templates_(templates), file_(file) {}
    void Build(JsonText::Entry text);

private:
    using Entry = JsonText::Entry;
    enum class Where { Top, Child, Change };

    std::unique_ptr<Node> Make(Entry text, std::string name, const Node* parent);
    std::unique_ptr<Node> CopyOfBase(Entry like, const std::string& where);
    void Fill(Entry text, Node& node, Where where);
    void ReadLayer(Entry layer, Node& node);
    bool FillNode(const std::string& key, Entry value, Node& node);
    bool FillOffered(const std::string& key, Entry value, Node& node);
    void FillComponents(const std::string& name, Entry value, Node& node);
    void AddChildren(Entry children, Node& node);
    void ChangeNodes(Entry changes, Node& node);
    void AddOffers(Entry offers);
    bool AddOffer(const std::string& name, const std::string& target);
    void ReadValues();

    void ReportUnknown(const std::string& key, Entry value, const Node& node, Where where);
    std::string PathOf(const Node& node) const;  // empty for the top node
    void ReportError(Entry place, const Node& node, std::string_view what) {
        ReportError(place, PathOf(node), what);
    }
    void ReportError(Entry place, const std::string& where, std::string_view what);
    void ReportErrors(const std::vector<std::string>& problems);
    bool IsTable(Entry entry, const Node& node);
    bool IsKnown(Entry entry, const Node& node);
    template <class T> T Read(Entry entry);
    Vector3 ReadVector(Entry value, const Node& node, float z);

    // Values are read once all nodes exist, since they may refer to any of them.
    struct Value {
        Component* component;
        Entry text;
        std::string member;  // the only member to read; empty: all
    };

    Templates& templates_;
    TemplateFile& file_;
    Node* top_ = nullptr;
    std::vector<Value> values_;
    std::vector<std::pair<Node*, int>> layers_;  // outer nodes first
};
