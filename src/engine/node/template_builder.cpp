/*
 * Turns the text of a template into its original node tree, in passes. Make and Fill first create
 * the nodes and components, going down through children and changes, and only collect layers and
 * component values in layers_ and values_. Build then applies the layers, settles what the
 * template offers, and has ReadValues fill the components, when every node that a value may refer
 * to exists. Errors are gathered in file_.errors, and the build goes on after them where it can,
 * so that one run reports as many as possible.
 */
#include "template_builder.h"

#include "checking_content.h"
#include "component_classes.h"
#include "engine/files/archive.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"
#include "guard.h"
#include "rectangle.h"
#include "templates.h"

#include <algorithm>

namespace {
bool IsNameOfComponent(std::string_view key) {
    return !key.empty() && key[0] >= 'A' && key[0] <= 'Z';
}

// Classes are compared by address, so a component of a derived class doesn't count. If there are
// several of the class, the first one that isn't destroyed is taken.
Component* FindOfClass(const Node& node, const ComponentClass& kind) {
    for (const auto& component : node.Components())
        if (&component->Class() == &kind && !component->IsDestroyed()) return component.get();
    return nullptr;
}

// Splits "Label/Text.text" into "Label/Text" and "text".
std::pair<std::string, std::string> SplitAtLast(const std::string& text, char separator) {
    const std::size_t at = text.rfind(separator);
    // Without a separator everything is the second part: "Text" gives "" and "Text", and an empty
    // path stands for the top node.
    if (at == text.npos) return {"", text};
    return {text.substr(0, at), text.substr(at + 1)};
}
}  // namespace

FoundMember FindMember(Component& component, std::string_view name) {
    // Members can only be reached by visiting them all, so this visitor remembers the one with the
    // wanted name. If there is none, type stays null, which callers test.
    struct Finder final : MemberList {
        std::string_view wanted;
        FoundMember found;

        void VisitMember(std::string_view name, void* member, const MemberType& type,
                         const MemberNote&) override {
            if (name == wanted) found = {member, &type};
        }
    } finder;
    finder.wanted = name;
    componentMembers.members(&component, finder);
    return finder.found;
}

Component* FindOffered(const TemplateOffer& offer, Node& copy) {
    const Node* const node = copy.FindNode(offer.node);
    return node ? FindOfClass(*node, *offer.component) : nullptr;
}

void NotifyMembersRead(std::vector<Component*> components) {
    // Sorting brings repeated components together, which unique needs, and as numbers only rise,
    // it also means that older components are notified first: 7, 3, 7 becomes 3, 7.
    std::ranges::sort(components, {}, &Component::Number);
    const auto [repeated, end] = std::ranges::unique(components);
    components.erase(repeated, end);
    for (Component* const component : components)
        Guard("OnMembersRead", *component, [=] { component->OnMembersRead(); });
}

// ---------------------------------------------------------------- the whole file
void TemplateBuilder::Build(Entry text) {
    // A template is named after the last part of its path: "Gifts/GiftRow" makes a node "GiftRow".
    file_.original = Make(text, SplitAtLast(file_.path, '/').second, nullptr);
    // Set before anything else is checked, because error messages give the paths of nodes from
    // top_.
    top_ = file_.original.get();
    if (!IsKnown(text, *top_)) return;
    Fill(text, *top_, Where::Top);
    // A layer also covers all nodes below, so later entries win: with 5 on a panel and then 8 on
    // its icon, the icon ends with 8.
    for (const auto& [node, layer] : layers_) node->SetLayerRecursively(layer);
    // At this point template_ is still the template that the top node was copied from, if any. Its
    // offers are taken over, and offers of the same name below replace them.
    if (const TemplateFile* const base = top_->template_) {
        file_.offers = base->offers;
        file_.inside = base->inside;
    }
    // This and the offers name nodes, so they have to wait until Fill has made them.
    if (const Entry inside = text.Find("inside")) {
        file_.inside = Read<std::string>(inside);
        if (!top_->FindNode(file_.inside))
            ReportError(inside, *top_, Format("there is no node \"{0}\"", file_.inside));
    }
    if (const Entry offers = text.Find("offers"); offers && IsTable(offers, *top_))
        AddOffers(offers);
    ReadValues();
    // Comes after Fill, because FillOffered and ReportUnknown need the offers of the base there,
    // not those of this file.
    top_->template_ = &file_;
}

void TemplateBuilder::ReadValues() {
    std::vector<Component*> filled;
    for (const Value& value : values_) {
        std::vector<std::string> problems;
        if (value.member.empty()) {
            value.text.Read(componentMembers, value.component, problems, top_);
        } else {
            // The type can't be null here, because AddOffer only accepts members that FindMember
            // has found in the same class.
            const FoundMember member = FindMember(*value.component, value.member);
            value.text.Read(*member.type, member.member, problems, top_);
        }
        ReportErrors(problems);
        filled.push_back(value.component);
    }
    // Waits until all values are read, since several entries can fill the same component, such as
    // its own table and an offer.
    NotifyMembersRead(std::move(filled));
    // Comes after OnMembersRead, so that components are checked in the state in which that leaves
    // them.
    if (isCheckingContent)
        for (const Value& value : values_)
            if (const auto* const one = As<ICheckedContent>(*value.component))
                if (const std::string fault = one->FindError(); !fault.empty())
                    ReportError(value.text, value.component->Owner(), fault);
}

// ---------------------------------------------------------------- nodes
std::unique_ptr<Node> TemplateBuilder::Make(Entry text, std::string name, const Node* parent) {
    std::unique_ptr<Node> node;
    if (const Entry like = text.Find("like")) {
        const std::string above = parent ? PathOf(*parent) : "";
        // The node isn't in the tree yet, so its path for errors is put together here: "Icon"
        // below "Panel" gives "Panel/Icon", below the top node just "Icon", and the top node
        // itself has none.
        node = CopyOfBase(like, above.empty() ? (parent ? name : "") : above + "/" + name);
    }
    // Also reached if the base couldn't be copied. An empty node then takes its place, and IsKnown
    // keeps its content from being read.
    if (!node) {
        node = std::make_unique<Node>();
        const Entry world = text.Find("world");
        // Unless the text says otherwise, a child is in the world if its parent has no rectangle,
        // and a top node is a canvas element. A copied base keeps what it has.
        const bool isInWorld = world ? Read<bool>(world) : parent && !parent->FindRectangle();
        if (!isInWorld) node->AddRectangle();
    }
    node->name = std::move(name);
    return node;
}

std::unique_ptr<Node> TemplateBuilder::CopyOfBase(Entry like, const std::string& where) {
    const std::string path = ArchiveReadScope::PathOf(Read<std::string>(like), ".json");
    // Has to come before Load, because a template in a circle would need itself to be finished
    // first.
    const std::string circle = templates_.FindCycle(path);
    if (!circle.empty()) {
        ReportError(like, where, "templates are built on each other in a circle: " + circle);
        return nullptr;
    }
    const TemplateFile& base = templates_.Load(path);
    if (!base.exists) ReportError(like, where, Format("there is no template \"{0}\"", path));
    // Listed once, however many nodes are based on it, and even if it doesn't exist. The pointer
    // is kept, so the TemplateFile must stay where it is.
    if (!Contains(file_.builtOn, &base)) file_.builtOn.push_back(&base);
    return base.original ? base.original->Copy() : nullptr;
}

void TemplateBuilder::ReadLayer(Entry layer, Node& node) {
    const int number = Read<int>(layer);
    if (number < 0 || number > 31)
        return ReportError(layer, node, "the layer must be from 0 to 31");
    layers_.emplace_back(&node, number);
}

void TemplateBuilder::Fill(Entry text, Node& node, Where where) {
    // Read ahead of the other keys, so that a node's layer is in layers_ before those of the
    // children filled below.
    if (const Entry layer = text.Find("layer")) ReadLayer(layer, node);
    text.Each([&](const std::string& key, Entry value) {
        // Make has already used these keys. In a change the node exists already, so there they
        // fall through and are reported as unknown.
        const bool isMade =
            where != Where::Change && (key == "like" || (key == "world" && !node.template_));
        const bool isFace = where == Where::Top && (key == "offers" || key == "inside");
        // The order of these tests decides what a key means. Offers are tried last, so an offer
        // called "position", or one that begins with a capital, could never be set.
        if (isMade || isFace || key == "layer" || FillNode(key, value, node)) return;
        if (IsNameOfComponent(key))
            FillComponents(key, value, node);
        else if (key == "children")
            AddChildren(value, node);
        else if (key == "change")
            ChangeNodes(value, node);
        else if (!FillOffered(key, value, node))
            ReportUnknown(key, value, node, where);
    });
}

// TransformOfNode in tools/archives/template_text.cpp must read "position", "turn" and "scale" in
// the same way; otherwise the shades of furniture, which the build draws, are in the wrong place.
bool TemplateBuilder::FillNode(const std::string& key, Entry value, Node& node) {
    // A single number is enough for two of the keys: "turn": 90 turns about the z axis, and
    // "scale": 2 scales all three axes. A position needs a list.
    const bool isNumber = value.Is() == JsonText::Node::Number;
    const auto number = float(isNumber ? value.Number() : 0);
    if (key == "active") {
        node.SetActive(Read<bool>(value));
    } else if (key == "place") {
        Placement placement = node.AddRectangle().GetPlacement();
        ReportErrors(ReadPlacement(value, placement));
        // The placement is changed as a copy and written back whole, because Write is what tells
        // the layout about it.
        node.GetRectangle().Write(placement);
    } else if (key == "position") {
        node.position = ReadVector(value, node, 0);
    } else if (key == "turn") {
        node.rotation =
            Quaternion::FromAngles(isNumber ? Vector3(0, 0, number) : ReadVector(value, node, 0));
    } else if (key == "scale") {
        node.scale = isNumber ? Vector3(number, number, number) : ReadVector(value, node, 1);
    } else {
        return false;
    }
    return true;
}

// The z given by the caller fills in for a missing third number: a scale of [2, 3] becomes 2, 3,
// 1, while a position of [2, 3] becomes 2, 3, 0. Anything but two or three numbers is an error and
// gives zeros.
Vector3 TemplateBuilder::ReadVector(Entry value, const Node& node, float z) {
    const bool isList = value.Is() == JsonText::Node::List;
    const auto numbers = isList ? Read<std::vector<float>>(value) : std::vector<float>();
    if (numbers.size() == 2) return {numbers[0], numbers[1], z};
    if (numbers.size() == 3) return {numbers[0], numbers[1], numbers[2]};
    ReportError(value, node, "two or three numbers expected");
    return {};
}

// Fills the node's component of this class, or adds one. A list always adds new ones.
void TemplateBuilder::FillComponents(const std::string& name, Entry value, Node& node) {
    const ComponentClass* const kind = FindComponentClass(name);
    if (!kind) return ReportError(value, node, Format("there is no component \"{0}\"", name));
    if (value.Is() == JsonText::Node::List)
        return value.Each([&](const std::string&, Entry one) {
            // Only the pointer and the text are noted; the members are read in ReadValues.
            // Components must therefore stay alive until then.
            values_.push_back({&node.AddComponent(*kind), one, {}});
        });
    // This is how a template sets values of a component that came with its base, instead of
    // getting a second one beside it.
    Component* const present = FindOfClass(node, *kind);
    values_.push_back({present ? present : &node.AddComponent(*kind), value, {}});
}

void TemplateBuilder::AddChildren(Entry children, Node& node) {
    if (!IsTable(children, node)) return;
    const TemplateFile* const base = node.template_;
    // Children of a copied template go to the node that it names as its inside, or to the copy
    // itself if that node isn't found.
    Node* const inside = base ? node.FindNode(base->inside) : nullptr;
    Node& parent = inside ? *inside : node;
    children.Each([&](const std::string& name, Entry text) {
        if (parent.FindNode(name))
            return ReportError(
                text, parent,
                Format("\"{0}\" already exists; use \"change\" to give it other values", name));
        // Added before it is filled, because errors inside it need its path from the top node, and
        // its own children are made to suit it.
        Node& child = parent.Add(Make(text, name, &parent));
        if (IsKnown(text, child)) Fill(text, child, Where::Child);
    });
}

void TemplateBuilder::ChangeNodes(Entry changes, Node& node) {
    if (!IsTable(changes, node)) return;
    changes.Each([&](const std::string& path, Entry text) {
        // Finds only nodes that exist by now, such as those of the base. The path must fit exactly
        // one, so that a change can't land on the wrong node.
        const std::vector<Node*> found = node.FindNodes(path);
        if (found.size() != 1)
            ReportError(text, node,
                        Format(found.empty() ? "there is no node \"{0}\" to change"
                                             : "there are several nodes \"{0}\"; use a longer path",
                               path));
        else if (IsTable(text, *found[0]))
            Fill(text, *found[0], Where::Change);
    });
}

// ---------------------------------------------------------------- what templates offer
bool TemplateBuilder::FillOffered(const std::string& key, Entry value, Node& node) {
    const TemplateOffer* const offer = node.template_ ? node.template_->FindOffer(key) : nullptr;
    if (!offer) return false;
    if (Component* const component = FindOffered(*offer, node))
        values_.push_back({component, value, offer->member});
    // The result says whether the key is an offer, which keeps it from being reported as unknown.
    return true;
}

void TemplateBuilder::AddOffers(Entry offers) {
    offers.Each([&](const std::string& name, Entry value) {
        const auto target = Read<std::string>(value);
        if (!AddOffer(name, target))
            ReportError(value, *top_, Format("\"{0}\" isn't a member of a component", target));
    });
}

// The target is a member of a component, or something that the template of a node below offers.
bool TemplateBuilder::AddOffer(const std::string& name, const std::string& target) {
    // For example, "Panel/Label/Text.text" gives the owner "Panel/Label/Text" and the member
    // "text", and the owner gives the path "Panel/Label" and the class "Text".
    const auto [owner, member] = SplitAtLast(target, '.');
    const auto [path, className] = SplitAtLast(owner, '/');
    const ComponentClass* const kind = FindComponentClass(className);
    Node* const node = top_->FindNode(path);
    if (Component* const component = kind && node ? FindOfClass(*node, *kind) : nullptr) {
        if (!FindMember(*component, member).type) return false;
        file_.offers[name] = {path, kind, member};
        return true;
    }
    // No such component, so the whole owner is now taken as the path of a node. For
    // "Buttons/Buy.caption" that is the node "Buttons/Buy", whose template must offer "caption".
    const Node* const below = top_->FindNode(owner);
    const TemplateOffer* const further =
        below && below->template_ ? below->template_->FindOffer(member) : nullptr;
    if (!further) return false;
    // The offer is stored with its final target, so FindOffered needn't follow a chain. If
    // "caption" leads to the node "Label", the path becomes "Buttons/Buy/Label"; if it leads to
    // the top node of that template, the path stays "Buttons/Buy".
    file_.offers[name] = {further->node.empty() ? owner : owner + "/" + further->node,
                          further->component, further->member};
    return true;
}

// ---------------------------------------------------------------- errors
void TemplateBuilder::ReportUnknown(const std::string& key, Entry value, const Node& node,
                                    Where where) {
    // These lists must be kept in step with the keys that Fill and FillNode accept.
    std::string known = "active, place, layer, position, turn, scale, children, change";
    if (where != Where::Change) known += ", like, world";
    if (where == Where::Top) known += ", offers, inside";
    if (node.template_)
        for (const auto& [name, offer] : node.template_->offers) known += ", " + name;
    ReportError(
        value, node,
        Format("\"{0}\" is unknown (known: {1}; components begin with a capital)", key, known));
}

std::string TemplateBuilder::PathOf(const Node& node) const {
    return &node == top_ ? "" : node.PathFrom(*top_);
}

void TemplateBuilder::ReportError(Entry place, const std::string& where, std::string_view what) {
    file_.errors.push_back(Format("{0}, line {1}{2}{3}: {4}", file_.path, place.Line(),
                                  where.empty() ? "" : ", ", where, what));
}

void TemplateBuilder::ReportErrors(const std::vector<std::string>& problems) {
    for (const std::string& problem : problems) file_.errors.push_back(file_.path + ", " + problem);
}

bool TemplateBuilder::IsTable(Entry entry, const Node& node) {
    if (entry.Is() == JsonText::Node::Table) return true;
    ReportError(entry, node, "a table in braces expected");
    return false;
}

// False if the entry isn't a table, or if it is based on a template that can't be used, because
// then its content can't be checked.
bool TemplateBuilder::IsKnown(Entry entry, const Node& node) {
    return IsTable(entry, node) && (node.template_ || !entry.Find("like"));
}

template <class T> T TemplateBuilder::Read(Entry entry) {
    // If reading fails, the caller goes on with this empty value, such as 0 or false, and the
    // error is already noted.
    T value{};
    std::vector<std::string> problems;
    entry.Read(memberType<T>, &value, problems);
    ReportErrors(problems);
    return value;
}
