# The tool that reports how hard the levels are: build/release/levels content
add_executable(levels tools/levels/main.cpp)
target_link_libraries(levels PRIVATE board_play level_databases level_next)
add_test(NAME levels COMMAND levels ${CMAKE_SOURCE_DIR}/content 0)
