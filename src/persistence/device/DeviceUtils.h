// The display and the memory of the device. Size and density are read once.
#pragma once
#include <cstdint>
#include <string_view>

struct DeviceUtilsAndroid {
    static int GetWidthPixels();
    static int GetHeightPixels();
    static float GetXDPI();
    static float GetYDPI();
    static float GetWidthInches();
    static float GetHeightInches();
    static float GetScreenInches();  // its diagonal
    static int GetDensityDpi();
    static float GetDensity();  // 1 is 160 dots per inch

    static int GetRotation();  // current rotation: 0 upright, 1 on its side
    static int GetSystemSetting(std::string_view settingName, int defaultValue);
    static int GetAPILevel();
    static void OpenAppSettings();

    struct MemoryInfo {
        std::int64_t availMem = 0;  // bytes
        bool lowMemory = false;
        std::int64_t threshold = 0, totalMem = 0;
    };
    static MemoryInfo GetMemoryInfo();
};
