#include "InstallId.h"

#include "boot/di/Container.h"

void InstallId::Set(std::string installId) {
    persisted_.Value = std::move(installId);
    storage_.Save(persisted_);
    ValueSet.Raise();
}

void InstallId::Delete() {
    storage_.Delete();
    persisted_ = storage_.Load();
}

void RegisterInstallId(Container& c) {
    c.AddClass<InstallId>("InstallIdSystemBuilder").As<IInstallId>();
}
