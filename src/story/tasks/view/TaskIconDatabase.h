// The pictures of tasks: content/Tasks/TaskIconDatabase.json.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class MemberList;
struct Picture;

struct TaskIconInfo {
    std::string id;  // a task's iconId
    const Picture* texture = nullptr;

    void Members(MemberList& m);
};

struct ITaskIconDatabase {
    virtual ~ITaskIconDatabase() = default;
    virtual const Picture* TryGetIcon(std::string_view id) const = 0;  // or null
    virtual const std::vector<TaskIconInfo>& Icons() const = 0;
};

struct TaskIconDatabase final : ITaskIconDatabase {
    static constexpr const char* path = "Tasks/TaskIconDatabase";

    std::vector<TaskIconInfo> icons;  // if two share an id, the first one wins

    void Members(MemberList& m);
    const Picture* TryGetIcon(std::string_view id) const override;
    const std::vector<TaskIconInfo>& Icons() const override { return icons; }
};

struct TaskIconDatabaseSystem {
    TaskIconDatabaseSystem();
    TaskIconDatabase database;
};
