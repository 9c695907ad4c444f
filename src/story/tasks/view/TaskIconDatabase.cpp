#include "TaskIconDatabase.h"

#include "engine/draw/picture.h"
#include "engine/node/templates.h"

#include <algorithm>

void TaskIconInfo::Members(MemberList& m) {
    m("id", id);
    m("texture", texture);
}

void TaskIconDatabase::Members(MemberList& m) { m("icons", icons); }

const Picture* TaskIconDatabase::TryGetIcon(std::string_view id) const {
    const auto found = std::ranges::find(icons, id, &TaskIconInfo::id);
    return found == icons.end() ? nullptr : found->texture;
}

TaskIconDatabaseSystem::TaskIconDatabaseSystem() {
    if (const auto* const written =
            Templates::Current().FindData<TaskIconDatabase>(TaskIconDatabase::path))
        database = *written;
}
