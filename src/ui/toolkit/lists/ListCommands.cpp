/*
 * Adds a console command that searches the whole node tree for scrollable lists each time it's
 * called, and prints one line for each.
 */
#include "ListCommands.h"

#include "UIScrollablePanel.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static void PrintList(const UIScrollablePanel& list) {
    const std::vector<UIElement*> cells = list.Cells();
    // A cell counts as visible if its node is active, so this shows how many cells the list has
    // switched on, not what the screen shows.
    const auto shown =
        std::ranges::count_if(cells, [](const UIElement* cell) { return cell->Owner().Active(); });
    PrintLine(Format("list {0} {1} {2} {3} {4}", list.Owner().name,
                     ToText(list.actualScrollOffset()), ToText(list.TotalContentSize()), shown,
                     cells.size()));
}

ListCommands::ListCommands(Commands& commands) {
    commands.Add("Toolkit.Lists",
                 "Prints all toolkit lists: offset, content size, visible cells, all cells", [] {
                     for (const auto* const list :
                          NodeTree::Current().Root().FindAllBelow<UIScrollablePanel>())
                         PrintList(*list);
                 });
}
