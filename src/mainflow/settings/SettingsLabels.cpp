#include "SettingsLabels.h"

#include "engine/canvas/text.h"
#include "engine/files/roots.h"
#include "engine/host/host.h"
#include "engine/node/templates.h"
#include "engine/web/game_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "foundation/values/build_properties.h"
#include "persistence/device/PlatformAlertView.h"
#include "persistence/device/SystemInfoHelper.h"
#include "ui/languages/L.h"

void VersionLabel::Show(const std::string& text) const { Owner().Find<Text>()->Set(text); }

void BuildVersionLabel::OnEnabled() {
    VersionLabel::OnEnabled();
    Show(Format(L::Get("Version {0}-{1}"), SystemInfoHelper::BundleShortVersion(),
                SystemInfoHelper::BundleVersion()));
}

void ConfigVersionLabel::SetVersion(int version) const {
    Show(Format(L::Get("Config v{0}"), version));
}
void LevelDatabaseRevisionLabel::SetRevision(int revision) const {
    Show(Format("Level Database {0}", revision));
}
void ContentManifestVersionLabel::SetRevision(const std::string& revision) const {
    Show(Format(L::Get("ContentManifest {0}"), revision));
}

// ---------------------------------------------------------------- legal pages
// They ship, too, for who plays without the service.
static std::string AddressOf(const char* page) {
    if (!gameService.canBeAsked) return "file://" + fileRoots.content + "/Pages/" + page;
    const auto* const build = Templates::Current().FindData<BuildProperties>(BuildProperties::path);
    return gameService.Complete((build ? build->legalPages : "") + "/legal/" + page);
}

static void OpenLegalPage(const char* page) {
    const std::string address = AddressOf(page);
    if (!Host::Current().OpenAddress(address))
        FiberCtrl::Pool().Run(PlatformAlertView::Show(L::Get("Please open this page in a browser"),
                                                      address, L::Get("Ok")));
}

void PrivacyPolicy::Actions(ActionList& a) { a("ShowPrivacyPolicy", ShowPrivacyPolicy); }
void PrivacyPolicy::ShowPrivacyPolicy() { OpenLegalPage("privacy.html"); }

void TermsOfService::Actions(ActionList& a) { a("ShowTermsOfService", ShowTermsOfService); }
void TermsOfService::ShowTermsOfService() { OpenLegalPage("tos.html"); }
