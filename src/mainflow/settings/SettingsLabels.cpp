#include "SettingsLabels.h"

#include "engine/canvas/text.h"
#include "engine/files/roots.h"
#include "engine/host/host.h"
#include "engine/node/templates.h"
#include "engine/web/game_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "foundation/values/build_properties.h"
#include "persistence/device/PlatformAlertView.h"
#include "persistence/device/SystemInfoHelper.h"
#include "ui/languages/BrowserPage.h"
#include "ui/languages/L.h"

#include <algorithm>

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
    Show(Format(L::Get("Level Database {0}"), revision));
}
void ContentManifestVersionLabel::SetRevision(const std::string& revision) const {
    Show(Format(L::Get("ContentManifest {0}"), revision));
}

// ---------------------------------------------------------------- legal pages
// Without the service, players read a copy of the page in the folder with their data.
static std::string WriteCopy(const std::string& page) {
    const std::string folder = fileRoots.content + "/Pages/", copy = fileRoots.data + "/" + page;
    std::string html = BrowserPage(FileSystem::ReadAllText(folder + page).value_or(""),
                                   BrowserPage::GameLanguage())
                           .Html();
    html.insert(std::min(html.find("<link"), html.size()),
                Format("<base href=\"{0}\">\n", FileAddress(folder)));  // for its styles
    return FileAddress(FileSystem::WriteAllBytes(copy, html) ? copy : folder + page);
}

static std::string AddressOf(const char* page) {
    if (!gameService.isReachable) return WriteCopy(page);
    const auto* const build = Templates::Current().FindData<BuildProperties>(BuildProperties::path);
    return gameService.CompleteForPlayer((build ? build->legalPages : "") + "/legal/" + page);
}

static void OpenLegalPage(const char* page) {
    const std::string address = AddressOf(page);
    if (!Host::Current().OpenOwnAddress(address))
        FiberCtrl::Pool().Run(PlatformAlertView::Show(L::Get("Please open this page in a browser"),
                                                      address, L::Get("Ok")));
}

void PrivacyPolicy::Actions(ActionList& a) { a("ShowPrivacyPolicy", ShowPrivacyPolicy); }
void PrivacyPolicy::ShowPrivacyPolicy() { OpenLegalPage("privacy.html"); }

void TermsOfService::Actions(ActionList& a) { a("ShowTermsOfService", ShowTermsOfService); }
void TermsOfService::ShowTermsOfService() { OpenLegalPage("tos.html"); }
