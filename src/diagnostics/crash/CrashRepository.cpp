#include "CrashRepository.h"

void CrashRepository::StorageContainer::Members(MemberList& m) {
    m("DidCrashInCurrentSession", DidCrashInCurrentSession);
    m("DidCrashInLastSession", DidCrashInLastSession);
    m("CouldNotReadArchiveInCurrentSession", CouldNotReadArchiveInCurrentSession);
    m("CouldNotReadArchiveInLastSession", CouldNotReadArchiveInLastSession);
}

CrashRepository::CrashRepository() {
    container_ = {
        .DidCrashInLastSession = container_.DidCrashInCurrentSession,
        .CouldNotReadArchiveInLastSession = container_.CouldNotReadArchiveInCurrentSession};
    storage_.Save(container_);
}

void CrashRepository::SetDidCrashCurrentSession(bool couldNotReadArchive) {
    container_.DidCrashInCurrentSession = true;
    container_.CouldNotReadArchiveInCurrentSession = couldNotReadArchive;
    storage_.Save(container_);
    KorvanePlayerPrefs::WriteAndWait();
}
