#include "ManagerRepository.h"

#include <stdexcept>
#include <string>

void ManagerRepository::Add(TypeId type, void* manager, IManager* toTell) {
    if (!managers.try_emplace(type, manager, toTell).second)
        throw std::logic_error("There are two managers of type " + std::string(type.FullName()));
}

void* ManagerRepository::Find(TypeId type) {
    const auto found = managers.find(type);
    if (found == managers.end())
        throw std::logic_error("There is no manager of type " + std::string(type.FullName()));
    return found->second.manager;
}

void ManagerRepository::SetupManagers() {
    for (const auto& [type, entry] : managers)
        if (entry.toNotify) entry.toNotify->ManagersConstructed();
}
