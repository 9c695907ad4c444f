# Draws the pictures in content/Service/Offers. They don't ship with the game: the service gives them out.
add_executable(offers tools/offers/main.cpp tools/atlas/svg_picture.cpp)
target_include_directories(offers PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(offers PRIVATE engine_images foundation_files PkgConfig::librsvg)
file(GLOB drawings CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Service/Offers/*.svg)
set(output ${CMAKE_BINARY_DIR}/content/offers)
file(MAKE_DIRECTORY ${output})
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/offers.drawn
                   COMMAND offers ${output} ${drawings}
                   COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/offers.drawn
                   DEPENDS offers ${drawings} COMMENT "Drawing offers" VERBATIM)
add_custom_target(offer_pictures ALL DEPENDS ${CMAKE_BINARY_DIR}/offers.drawn)
add_dependencies(service offer_pictures)
add_dependencies(boot_start_test offer_pictures)
