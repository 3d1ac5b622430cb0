# Every program lies beside the game's data: shaders, assets and the player's words.
set(data ${CMAKE_BINARY_DIR}/data)
file(MAKE_DIRECTORY ${data})
file(GLOB folders CONFIGURE_DEPENDS shaders assets)
foreach(folder ${folders})
	get_filename_component(name ${folder} NAME)
	file(CREATE_LINK ${folder} ${data}/${name} SYMBOLIC)
endforeach()

add_executable(quenmoor src/game/main.cpp)
target_link_libraries(quenmoor game)
target_precompile_headers(quenmoor REUSE_FROM standard)

file(GLOB stages CONFIGURE_DEPENDS tests/stages/*.cpp)
if(EMSCRIPTEN)
	add_executable(stages EXCLUDE_FROM_ALL tests/browser/stages.cpp ${stages})
	target_link_libraries(stages game)
	target_precompile_headers(stages REUSE_FROM standard)
	target_include_directories(stages PRIVATE tests)

	include(cmake/page.cmake)
	page(quenmoor page)
	page(stages stages)
	return()
endif()

# The stand-in for the game server, for tests and pictures; by itself it serves the tests of the page.
file(GLOB sources CONFIGURE_DEPENDS tests/server/*.cpp)
list(FILTER sources EXCLUDE REGEX "/main.cpp$")
add_library(server STATIC EXCLUDE_FROM_ALL ${sources})
target_link_libraries(server PUBLIC base lib_net)
target_include_directories(server PUBLIC tests)
target_precompile_headers(server REUSE_FROM standard)
set_source_files_properties(tests/server/game_server.cpp PROPERTIES
	COMPILE_OPTIONS -fexceptions SKIP_PRECOMPILE_HEADERS ON)
add_executable(game_server EXCLUDE_FROM_ALL tests/server/main.cpp)
target_link_libraries(game_server server)

# All tests in one program, all figures in another, pictures from a third. All draw the stages of tests/stages.
foreach(program tests bench shot)
	if(program STREQUAL shot)
		file(GLOB sources CONFIGURE_DEPENDS tools/shots/*.cpp)
	else()
		file(GLOB sources CONFIGURE_DEPENDS tests/*.cpp tests/*/*.cpp)
		list(FILTER sources EXCLUDE REGEX "/tests/(stages|server|browser)/")
		if(program STREQUAL bench)
			list(FILTER sources INCLUDE REGEX "/tests/bench/")
		else()
			list(FILTER sources EXCLUDE REGEX "/tests/bench/")
		endif()
	endif()
	add_executable(${program} EXCLUDE_FROM_ALL ${sources} ${stages})
	target_link_libraries(${program} game server)
	target_precompile_headers(${program} REUSE_FROM standard)
	target_include_directories(${program} PRIVATE tests)
endforeach()

# Pictures of the game as it is played. Nothing is checked there.
target_sources(shot PRIVATE tests/players/play.cpp tests/players/farmer.cpp tests/players/angler.cpp tests/players/digger.cpp)
target_compile_definitions(shot PRIVATE DOCTEST_CONFIG_DISABLE)

# Players who do everything, for years.
file(GLOB sources CONFIGURE_DEPENDS tests/years/*.cpp)
add_executable(years EXCLUDE_FROM_ALL tools/years.cpp ${sources})
target_link_libraries(years game)
target_precompile_headers(years REUSE_FROM standard)
target_include_directories(years PRIVATE tests)

add_executable(print_maps EXCLUDE_FROM_ALL tools/maps.cpp)
target_link_libraries(print_maps maps)
target_precompile_headers(print_maps REUSE_FROM standard)

# Tracks and effects to hear and to look at. The tests ask for the same figures.
file(GLOB sources CONFIGURE_DEPENDS tools/listening/*.cpp)
add_executable(listen EXCLUDE_FROM_ALL ${sources})
target_link_libraries(listen audio)
target_precompile_headers(listen REUSE_FROM standard)
target_sources(tests PRIVATE tools/listening/figures.cpp)
foreach(program listen tests)
	target_include_directories(${program} PRIVATE tools)
endforeach()
