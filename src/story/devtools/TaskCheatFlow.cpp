/*
 * Turns the task tree into linked nodes, sorts them into rows and draws them as boxes and lines.
 * Run builds the nodes once, draws them if there are any, and waits for the view to close; a press
 * goes through SelectNode to TaskJumper and then refreshes the colours. Nodes hold pointers to
 * each other, so nothing may be added or removed once MakeNodes is done. They also point into the
 * tree's data, which is why the tree is kept in a member.
 */
#include "TaskCheatFlow.h"

#include "TaskJumper.h"
#include "engine/canvas/graphic.h"
#include "story/tasks/model/ITaskTree.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

// ---------------------------------------------------------------- the graph
void TaskCheatFlow::MakeNodes(const TaskTreeData& tree) {
    taskNodes_.clear();
    for (const StoryTaskData& task : tree.tasks)
        taskNodes_.push_back({.id = task.id, .data = &task});
    // The pointers it returns stay valid when the end is appended later, since push_back on a
    // deque doesn't move the existing elements.
    const auto find = [this](const std::string& id) {
        const auto found = std::ranges::find(taskNodes_, id, &TaskNode::id);
        return found == taskNodes_.end() ? nullptr : &*found;
    };
    for (const auto& [id, dependencies] : tree.dependencies)
        for (const std::string& dependency : dependencies) {
            TaskNode *const task = find(id), *const needed = find(dependency);
            // A dependency that names an unknown task on either side gets no line.
            if (!task || !needed) continue;
            task->requiredTasks.push_back(needed);
            needed->dependentTasks.push_back(task);
        }

    TaskNode end{.data = nullptr, .skipPastTask = IncludeTask::Yes};
    for (TaskNode& node : taskNodes_)
        if (node.dependentTasks.empty()) end.requiredTasks.push_back(&node);
    // Happens if there are no tasks, or if each one has another that depends on it, as in a
    // circle. The cleared list makes Run show the empty message.
    if (end.requiredTasks.empty()) return taskNodes_.clear();  // there is no last task
    end.id = end.requiredTasks.front()->id;
    taskNodes_.push_back(std::move(end));
    // Links back only now, because the pointers must lead to the element in the deque and not to
    // the local `end`.
    for (TaskNode* const last : taskNodes_.back().requiredTasks)
        last->dependentTasks.push_back(&taskNodes_.back());
}

// The depth is that of the longest way to the task, so that all lines lead downwards.
void TaskCheatFlow::PlaceNode(TaskNode& node, int depth) {
    // A node is visited again only if the new way is longer. If C needs A and B, and B needs A,
    // then C ends at depth 2 whichever way is tried first. The second test stops the recursion in
    // a circle, where the depth would grow forever.
    if (depth <= node.depth || depth > int(taskNodes_.size())) return;
    node.depth = depth;
    for (TaskNode* const out : node.dependentTasks) PlaceNode(*out, depth + 1);
}

int TaskCheatFlow::PlaceNodes() {
    for (TaskNode& node : taskNodes_)
        if (node.requiredTasks.empty()) PlaceNode(node, 0);
    int rows = 0;
    // Ends at the first empty row, which is counted too, hence the -1 below. Depths 0, 1, 1, 2
    // fill three rows; the loop leaves `rows` at 4 and the result is 3.
    for (bool isAny = true; isAny; ++rows) {
        std::vector<TaskNode*> row;
        for (TaskNode& node : taskNodes_)
            if (node.depth == rows) row.push_back(&node);
        // Centres the row around x = 0: two boxes get -0.5 and 0.5, three get -1, 0 and 1.
        for (std::size_t i = 0; i < row.size(); ++i)
            row[i]->position = {float(i) - float(row.size() - 1) / 2, float(rows)};
        isAny = !row.empty();
    }
    return rows - 1;
}

void TaskCheatFlow::Draw(TaskCheatView& view) {
    // PlaceNodes must run before anything is added, since the lines and boxes below read the
    // positions it sets.
    view.SetRows(PlaceNodes());
    // All lines come before the first box, so that no line covers a box.
    for (TaskNode& node : taskNodes_)
        for (const TaskNode* const out : node.dependentTasks)
            node.dependencies.emplace_back(view.AddLine(node.position, out->position));
    for (TaskNode& node : taskNodes_) {
        TaskCheatViewItem& item = view.AddItem(node.position);
        item.Owner().name = node.data ? node.id : "CompleteChapter";
        item.SetLabel(!node.data                 ? "Complete chapter"
                      : node.data->title.empty() ? node.id
                                                 : node.data->title);
        // Capturing the node by reference relies on the deque staying unchanged while the view is
        // open.
        node.clicked = item.Clicked.Connect([this, &node] { SelectNode(node); });
        node.viewItem = item;
    }
}

// ---------------------------------------------------------------- the flow
Routine TaskCheatFlow::Run() {
    const Ref<TaskCheatView> view = CreateView<TaskCheatView>(TaskCheatView::path);
    // May be null without a current tree; then no nodes are made, and ShowState, which uses the
    // tree unchecked, isn't reached.
    currentEpisodeTaskTree_ = taskJumper_.CurrentTree();
    if (currentEpisodeTaskTree_) MakeNodes(currentEpisodeTaskTree_->Data());
    if (taskNodes_.empty()) {
        view->ShowEmptyMessage();
    } else {
        Draw(*view);
        ShowState();
    }
    co_yield ShowUntil(viewStack_, view, view->Closed);
}

void TaskCheatFlow::SelectNode(const TaskNode& node) {
    taskJumper_.SetTaskActive(node.id, node.skipPastTask);
    ShowState();
}

void TaskCheatFlow::ShowState() const {
    for (const TaskNode& node : taskNodes_) {
        // The box at the end has no task behind it, so it has no state to show.
        if (!node.data || !node.viewItem) continue;
        const bool isCompleted = currentEpisodeTaskTree_->IsTaskCompleted(node.id);
        node.viewItem->SetCompleted(isCompleted);
        node.viewItem->SetActive(currentEpisodeTaskTree_->IsTaskActive(node.id));
        // These are the lines that leave the task downwards: grey once it is completed, white
        // until then.
        for (const Ref<Graphic>& line : node.dependencies)
            line->colour = isCompleted ? Colour{0.5f, 0.5f, 0.5f, 1} : Colour{1, 1, 1, 1};
    }
}
