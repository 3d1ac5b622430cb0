/*
 * Finds the player's folder, locks it for one program, and reads and replaces files in it.
 * replace() writes the content under a fresh name beside the old file, flushes it, renames it over
 * the old one and then flushes the folder; this order is what keeps a half-written file from ever
 * bearing the real name. The folder and the lock are shared state: the folder is settled at first
 * use, and a change of it gives up the lock.
 */
#include "base/files.h"
#include "base/log.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <memory>
#include <utility>
#include <vector>

namespace {
std::string& chosen_folder() {
	static std::string folder;
	return folder;
}

std::string usual_folder() {
	const char* data = std::getenv("XDG_DATA_HOME");
	// A relative path is passed over, as the XDG rules ask.
	if (data && data[0] == '/') return std::string(data) + "/quenmoor";
	const char* home = std::getenv("HOME");
	return std::string(home ? home : ".") + "/.local/share/quenmoor";
}

bool write_all(int file, std::string_view content) {
	while (!content.empty()) {
		const ssize_t written = write(file, content.data(), content.size());
		// write() may take only a part, so the rest goes round again; an interrupted call is
		// simply repeated.
		if (written > 0) content.remove_prefix(size_t(written));
		else if (written == 0 || errno != EINTR) return false;
	}
	return true;
}

bool flush(int file) { return fsync(file) == 0 || errno == EINVAL; }  // some network folders have no flush

bool write_new(const std::string& path, std::string_view content) {
	const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
	if (file < 0) return false;
	const bool whole = write_all(file, content) && flush(file);
	// close() may overwrite errno, and replace() logs the reason of the first failure.
	const int reason = errno;
	const bool closed = close(file) == 0;
	if (!whole) errno = reason;
	return whole && closed;
}

// The new name itself is on the disk only when its folder is.
void flush_folder_of(const std::string& path) {
	const std::string folder = std::filesystem::path(path).parent_path().string();
	const int file = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
	// No failure is reported from here: the file already has its new name.
	if (file < 0) return;
	flush(file);
	close(file);
}
}

namespace Files {
Store store;
static int claim = -1;  // the locked file: the system lets go of it with the program

void use_data_folder(std::string folder) {
	chosen_folder() = std::move(folder);
	// The lock belongs to the old folder; without one, the next claim_folder() locks the new
	// folder.
	if (claim >= 0) close(std::exchange(claim, -1));
}

std::string data_path(std::string_view name) {
	std::string& folder = chosen_folder();
	if (folder.empty()) folder = usual_folder();
	std::error_code error;
	std::filesystem::create_directories(folder, error);  // a failure shows when the file is written
	return folder + "/" + std::string(name);
}

static void remove_leftovers() {
	std::error_code error;
	// Collected first and removed afterwards, so that the folder does not change while it is
	// walked.
	std::vector<std::filesystem::path> left;
	for (std::filesystem::directory_iterator file(data_path(""), error), end; !error && file != end;
		 file.increment(error))
		if (file->path().extension() == ".new") left.push_back(file->path());
	for (const auto& path: left) std::filesystem::remove(path, error);
}

bool claim_folder() {
	if (claim >= 0) return true;
	const int file = open(data_path("lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
	// Only a lock held elsewhere turns the caller away. Other errors, such as a folder that cannot
	// be written, let the game go on.
	if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
		close(file);
		return false;
	}
	claim = file;  // where files cannot be locked, nobody is locked out
	// Only after the claim: before it, a ".new" file could be one that another program is still
	// writing.
	remove_leftovers();
	return true;
}

bool exists(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

std::optional<std::string> read(const std::string& path) {
	const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
	if (!file) return std::nullopt;
	std::string content;
	char piece[1 << 14];
	while (const size_t count = std::fread(piece, 1, sizeof piece, file.get())) content.append(piece, count);
	// fread() gives 0 at the end and on an error alike; half a file must not pass for a whole one.
	if (std::ferror(file.get())) return std::nullopt;
	return content;
}

bool replace(const std::string& path, std::string_view content) {
	// The number keeps two running games from writing into one file.
	const std::string fresh = fmt::format("{}.{}.new", path, getpid());
	// rename() swaps the name in one step, so a reader finds either the old content or the new.
	if (!write_new(fresh, content) || std::rename(fresh.c_str(), path.c_str()) != 0) {
		Log::error("cannot write {}: {}", path, std::strerror(errno));
		// Comes after the log line, since unlink() may change errno.
		unlink(fresh.c_str());
		return false;
	}
	flush_folder_of(path);
	if (store.begin) store.begin();
	return true;
}
}
