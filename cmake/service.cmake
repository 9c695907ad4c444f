# The local service, and the same as a library for tests. The game itself doesn't link it.
pkg_check_modules(cpp-httplib REQUIRED IMPORTED_TARGET GLOBAL cpp-httplib)
add_library(tools_service STATIC tools/service/Service.cpp tools/service/CrashFiles.cpp)
target_include_directories(tools_service PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools_service PUBLIC diagnostics_crash PRIVATE PkgConfig::cpp-httplib)
add_executable(service tools/service/main.cpp)
add_dependencies(service packed_content)  # it gives them out
target_link_libraries(service PRIVATE tools_service)
target_compile_definitions(service PRIVATE LEGAL_FOLDER="${CMAKE_SOURCE_DIR}/tools/service/legal")
game_tests(tools/service tools/service)
