#include "link_inbox.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"

LinkInbox::LinkInbox(const std::string& dataFolder) : file_(FileIn(dataFolder)) { Take(); }

bool LinkInbox::HasLink() const { return FileSystem::FileExists(file_); }

std::string LinkInbox::Take() {
    if (!HasLink()) return {};
    const auto link = FileSystem::ReadAllText(file_);
    // One that can't be deleted would come again in each frame.
    return FileSystem::DeleteFile(file_) ? link.value_or("") : "";
}

bool LinkInbox::Send(const std::string& dataFolder, const std::string& link) {
    return FolderLock::IsTaken(dataFolder) &&
           FileSystem::WriteAllBytes(FileIn(dataFolder), link).has_value();
}
