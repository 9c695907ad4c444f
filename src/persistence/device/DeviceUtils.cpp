#include "DeviceUtils.h"

#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "foundation/text/links.h"

#include <cmath>

namespace {
constexpr float defaultDensity = 160;  // if the host reports none
constexpr std::int64_t megabyte = 1 << 20;

struct Display {
    Vector2 pixels = hostFacts.ScreenSize();
    float dotsPerInch = hostFacts.dotsPerInch > 0 ? hostFacts.dotsPerInch : defaultDensity;
};
const Display& GetMainDisplay() {
    static const Display display;
    return display;
}
}  // namespace

int DeviceUtilsAndroid::GetWidthPixels() { return int(GetMainDisplay().pixels.x); }
int DeviceUtilsAndroid::GetHeightPixels() { return int(GetMainDisplay().pixels.y); }
float DeviceUtilsAndroid::GetXDPI() { return GetMainDisplay().dotsPerInch; }
float DeviceUtilsAndroid::GetYDPI() { return GetMainDisplay().dotsPerInch; }
float DeviceUtilsAndroid::GetWidthInches() { return float(GetWidthPixels()) / GetXDPI(); }
float DeviceUtilsAndroid::GetHeightInches() { return float(GetHeightPixels()) / GetYDPI(); }

float DeviceUtilsAndroid::GetScreenInches() {
    const float width = GetWidthInches(), height = GetHeightInches();
    return std::sqrt(height * height + width * width);
}

int DeviceUtilsAndroid::GetDensityDpi() { return int(GetXDPI()); }
float DeviceUtilsAndroid::GetDensity() { return GetXDPI() / defaultDensity; }
int DeviceUtilsAndroid::GetRotation() { return hostFacts.width > hostFacts.height; }

// Desktops have no such settings.
int DeviceUtilsAndroid::GetSystemSetting(std::string_view, int defaultValue) {
    return defaultValue;
}
int DeviceUtilsAndroid::GetAPILevel() { return 0; }
void DeviceUtilsAndroid::OpenAppSettings() {
    Host::Current().OpenOwnAddress(FileAddress(fileRoots.data));
}

DeviceUtilsAndroid::MemoryInfo DeviceUtilsAndroid::GetMemoryInfo() {
    constexpr std::int64_t threshold = 256 * megabyte;
    const std::int64_t available = hostFacts.freeMemory * megabyte;
    return {available, available < threshold, threshold, hostFacts.memory * megabyte};
}
