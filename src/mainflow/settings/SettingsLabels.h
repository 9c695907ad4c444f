// Small print: which version this is, and the legal pages.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"

// The base of those that write the text beside them.
class VersionLabel : public ComponentLifecycleBroadcaster {
protected:
    void Show(const std::string& text) const;
};

class BuildVersionLabel : public VersionLabel {
public:
    void OnEnabled() override;
};

struct ConfigVersionLabel : VersionLabel {
    void SetVersion(int version) const;
};

struct LevelDatabaseRevisionLabel : VersionLabel {
    void SetRevision(int revision) const;
};

struct ContentManifestVersionLabel : VersionLabel {
    void SetRevision(const std::string& revision) const;
};

// Buttons call "ShowPrivacyPolicy" and "ShowTermsOfService" beside or above them.
class PrivacyPolicy : public Component {
public:
    void Actions(ActionList& a) override;
    static void ShowPrivacyPolicy();
};

class TermsOfService : public Component {
public:
    void Actions(ActionList& a) override;
    static void ShowTermsOfService();
};
