# This program shows notices while the game is closed. To stay small, it links very little.
add_executable(notices notices/main.cpp)
target_link_libraries(notices PRIVATE engine_notices)
add_dependencies(game notices)
if(TARGET engine_notices_test)
    add_dependencies(engine_notices_test notices)
    foreach(test engine_notices_test liveops_outreach_notices_test)  # these simulate the desktop
        target_link_libraries(${test} PRIVATE PkgConfig::dbus-1)
    endforeach()
    target_compile_definitions(engine_notices_test PRIVATE NOTICES_PROGRAM="$<TARGET_FILE:notices>")
endif()
