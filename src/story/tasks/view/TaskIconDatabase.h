// The pictures of tasks: content/Tasks/TaskIconDatabase.json.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class MemberList;
struct Picture;

struct TaskIconInfo {
    std::string id;  // as tasks name it
    const Picture* texture = nullptr;

    void Members(MemberList& m);
};

struct ITaskIconDatabase {
    virtual ~ITaskIconDatabase() = default;
    virtual const Picture* TryGetIcon(std::string_view id) const = 0;  // or none
    virtual const std::vector<TaskIconInfo>& Icons() const = 0;
};

struct TaskIconDatabase final : ITaskIconDatabase {
    static constexpr const char* path = "Tasks/TaskIconDatabase";

    std::vector<TaskIconInfo> icons;  // the first one of an id counts

    void Members(MemberList& m);
    const Picture* TryGetIcon(std::string_view id) const override;
    const std::vector<TaskIconInfo>& Icons() const override { return icons; }
};

struct TaskIconDatabaseSystem {
    TaskIconDatabaseSystem();
    TaskIconDatabase database;
};
