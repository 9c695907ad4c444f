#include "InstallId.h"

void InstallId::Set(std::string installId) {
    persisted_.Value = std::move(installId);
    storage_.Save(persisted_);
    ValueSet.Raise();
}

void InstallId::Delete() {
    storage_.Delete();
    persisted_ = storage_.Load();
}
