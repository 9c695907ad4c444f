#include "CrashRepository.h"

void CrashRepository::StorageContainer::Members(MemberList& m) {
    m("DidCrashInCurrentSession", DidCrashInCurrentSession);
    m("DidCrashInLastSession", DidCrashInLastSession);
}

CrashRepository::CrashRepository() {
    container_ = {.DidCrashInLastSession = container_.DidCrashInCurrentSession};
    storage_.Save(container_);
}

void CrashRepository::SetDidCrashCurrentSession() {
    container_.DidCrashInCurrentSession = true;
    storage_.Save(container_);
    KorvanePlayerPrefs::WriteAndWait();
}
