# Generates the file that says in which slot each parameter of an analytics event is sent, from the
# classes of the events.
add_executable(events tools/events/main.cpp)
target_link_libraries(events PRIVATE boot_start analytics_pipeline)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/content/KorvaneAnalytics/EventDefinitions.json
                   COMMAND events ${CMAKE_BINARY_DIR}/content/KorvaneAnalytics/EventDefinitions.json
                   DEPENDS events COMMENT "Writing the event definitions" VERBATIM)
add_custom_target(event_definitions ALL DEPENDS ${CMAKE_BINARY_DIR}/content/KorvaneAnalytics/EventDefinitions.json)
foreach(program boot_start_test)  # it starts the whole game
    add_dependencies(${program} pictures sound_files languages event_definitions)
endforeach()
