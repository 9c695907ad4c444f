/*
 * Adds console commands that build a toolkit tree from text and print its meshes as lines of text.
 * Toolkit.Try lets Build parse and check the tree and put a copy into the scene, then resizes and
 * prints it in a routine that spans several steps. Toolkit.Tint recolours a widget in the tree
 * that Toolkit.Try has left in testedNode, so it needs a successful Toolkit.Try before it.
 */
#include "ToolkitTestCommands.h"

#include "UIWidget.h"
#include "engine/node/checking_content.h"
#include "engine/node/node_tree.h"
#include "engine/node/template_builder.h"
#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
// Hides the nodes from all cameras.
struct UnseenTree : Component, IDrawScope {
    void ApplyTo(DrawScope& scope) override { scope.alpha = 0; }
};

// The top node of the latest tree. Null before the first build, and also after a tree has
// destroyed itself.
Ref<Node> testedNode;

std::string PathOf(const Node& node) {
    return &node == testedNode.Get() ? "." : node.PathFrom(*testedNode);
}

std::string VectorToText(Vector2 v) { return ToText(v + Vector2()); }  // no "-0"

// Prints the vertices relative to their node.
void PrintMesh(const std::string& path, const UIMesh& mesh) {
    for (const UIMesh::Corner& corner : mesh.Corners())
        PrintLine(Format("corner {0} {1} {2} #{3}", path, VectorToText(Vector2(corner.position)),
                         VectorToText(corner.uv), ToText(corner.colour)));
    // Three indices make a triangle. One or two left over at the end are skipped: of 7 indices,
    // the loop prints the triangles that start at 0 and 3.
    for (const MeshData::Indices& indices : mesh.Triangles())
        for (std::size_t i = 0; i + 3 <= indices.size(); i += 3)
            PrintLine(Format("triangle {0} {1} {2} {3}", path, indices[i], indices[i + 1],
                             indices[i + 2]));
}

void PrintBelow(const Node& node) {
    const std::string path = PathOf(node);
    if (const auto* const element = node.Find<UIElement>())
        PrintLine(Format("element {0} {1} {2}", path, VectorToText(element->LocalPosition()),
                         VectorToText(element->Size())));
    if (const auto* const widget = node.Find<UIWidget>(); widget && widget->Mesh())
        PrintMesh(path, *widget->Mesh());
    for (const Node* const child : node.Children()) PrintBelow(*child);
}

// Returns what is wrong with the text, or an empty string.
std::string Build(const std::string& text) {
    const std::string inWorld = "{ world: true, children: { Tried: " + text + "\n} }";
    const auto document = JsonText::Parse(inWorld, JsonText::Content);
    if (!document) return "The tree can't be read: " + document.error();
    TemplateFile file;
    file.path = "The tree";
    isCheckingContent = true;  // also reports missing components
    TemplateBuilder(Templates::Current(), file).Build(document->Top());
    // Must be false again before the returns below, or later builds would be checked this way too.
    isCheckingContent = false;
    for (const TemplateFile* const base : file.builtOn)
        if (!base->isValid)
            return Format("The tree is like \"{0}\", which can't be used", base->path);
    if (!file.errors.empty()) return file.errors[0];
    Node& place = NodeTree::Current().PersistentScene().AddChild("Toolkit.Try");
    place.Add<UnseenTree>();
    // The former tree goes only now that the new one has no errors, so a failed build leaves it in
    // place. Its parent is the Toolkit.Try node made for it, which has to go as well.
    if (testedNode) testedNode->Parent()->Destroy();
    testedNode = place.Add(file.original->Children().at(0)->Copy());
    return {};
}

// Checks for null after each frame, because some trees destroy themselves.
Routine Try(Vector2 size) {
    co_yield NextStep;
    // Only 0 0 keeps the size: 0 50 does set a width of 0.
    if (UIElement* const element = testedNode ? testedNode->Find<UIElement>() : nullptr;
        element && size != Vector2())
        element->SetSize(size);
    // The printed meshes should be those of the new size, so they get another step.
    co_yield NextStep;
    if (testedNode) PrintBelow(*testedNode);
}

Routine PrintNextFrame() {
    co_yield NextStep;
    PrintBelow(*testedNode);
}
}  // namespace

void AddToolkitTestCommands(Commands& commands) {
    commands.Add(
        "Toolkit.Try",
        "Builds toolkit nodes, resizes the top one (0 0: keeps its size), and prints all meshes",
        {{"width"}, {"height"}, {"tree"}},
        [&commands](float width, float height, RestOfLine tree) -> Routine {
            // This lambda is no coroutine, so Build runs and fails at once; only the waiting is
            // left to Try.
            if (const std::string wrong = Build(tree.text); !wrong.empty()) {
                commands.Fail(wrong);
                return {};
            }
            return Try({width, height});
        });
    commands.Add("Toolkit.Tint", "Changes the colour of a widget that Toolkit.Try has built",
                 {{"path"}, {"colour"}}, [&commands](std::string path, Colour colour) -> Routine {
                     // Null without a tree and for an unknown path; the message below tells these
                     // apart.
                     Node* const node = !testedNode   ? nullptr
                                        : path == "." ? testedNode.Get()
                                                      : testedNode->FindNode(path);
                     UIWidget* const widget = node ? node->Find<UIWidget>() : nullptr;
                     if (widget) {
                         widget->SetColor(colour);
                         return PrintNextFrame();
                     }
                     commands.Fail(testedNode
                                       ? Format("There is no widget \"{0}\" in the tree", path)
                                       : "There is no tree yet: build one with Toolkit.Try");
                     return {};
                 });
}
